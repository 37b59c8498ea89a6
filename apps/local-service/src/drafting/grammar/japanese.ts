import type { Grammar } from "./grammar";
import { fromTeForm, plainJapanese } from "./plain-japanese";

const OPENING =
  /^(?:それでは|では|じゃあ|はい|ええ|いいえ|わかりました|承知しました|なるほど|そうですね|いいですね|えっと|あの|ちょっと|うーん|まずは?|ところで|あと|それと|お願いします|(?:一つ|1つ)?(?:気になる|心配な)のは|[\p{Script=Han}\p{Script=Katakana}ー]{1,10}さん、)[、。\s]*/u;
/** What only wraps the matter: 「…、でよいですか」「…件は、田中さんにお願いします」「…、という話も出ています」. */
const WRAPPING =
  /(?:[、\s]*(?:どうぞ)?(?:よろしく|宜しく)お願い(?:いた|致)?します|[、\s]*で(?:よい|いい|よろしい|大丈夫)です(?:か|ね|よね)|(?:の)?件は、?.{0,14}お願いします|(?:[はを]、?[^はを、]{1,10}さんに)?を?お願い(?:できますか|します|してもいいですか)|[、\s]*という(?:話|声|意見).*|(?<=[たいる])ことです|(?<=です)[ねよ]+)$/u;
/** 「確認してもらえますか」「取っておいてください」 */
const ASKING =
  /(?<=[てで])(?:ください(?:ますか|ませんか)?|(?:もらえ|いただけ|くれ)(?:ます|ません|る|ない)(?:でしょう)?か|(?:もらって|いただいて)も(?:いい|よい|よろしい)ですか)(?=[。？?]?$)/u;
/** Answers and polite words without a matter of their own. */
const EMPTY =
  /^(?:(?:(?:本日|今日|今回|今後|皆さん|皆様|引き続き)[はもと、]*)?$|そう|それで|おはよう|こんにち|(?:私が)?やりま|大丈夫|問題(?:ない|ありません)|賛成|いい(?:です|と思)|OK|オーケー|すぐに?(?:やり|頼み|し)ま|お(?:疲れ|世話|待たせ))/u;

const DAY =
  "(?:(?:来月|今月|\\d+月)?\\d+日|今日|本日|明日|明後日|今週|来週|再来週|今月|来月|月末|月初|年末|[月火水木金土日]曜日?)";
const HOUR = "\\d+時(?:\\d+分|半)?";
const PART_OF_DAY = `(?:の?(?:朝|午前|昼|午後|夕方|夜))?(?:[の、]?${HOUR})?`;

const COMMON_WORDS =
  "今回|今日|本日|明日|昨日|今年|去年|来年|今度|前回|次回|最近|先週|先月|必要|大丈夫|賛成|問題|確認|予定|可能|場合|以上|以下|自分|皆様|一つ|状況|中心|少し|過去|全部|全件|一緒|お願|言われ";

export const japanese: Grammar = {
  locale: "ja",
  opening: OPENING,
  passing:
    /について(?:お?話|相談|議論|検討|確認|打ち合わせ).{0,6}(?:ます|ましょう|です)。?$|また(?:話し|相談し)ましょう|(?:会議?|打ち合わせ|ミーティング)を(?:始め|終わ|終え)/u,
  cues: [
    ["requirement", /条件[にと]|必須|要件|なければな|ないといけ|必要があ|必ず.*必要/u],
    ["change_request", /[てで]ほしい|てもらいたい|要望/u],
    ["request", ASKING],
    ["request", /お願い(?:でき|しても)/u],
    ["question", /[？?]$|か。?$/u],
    [
      "unsettled",
      /未定|未確定|検討中|考え中|返事(?:待ち|を待)|決ま(?:って(?:い)?|ら)(?:ない|ません)|決められ(?:ない|ません)|(?:ないと|まだ).*わか(?:らない|りません)|確認しないと|確認して返|持ち帰|か、という/u,
    ],
    ["risk", /おそれ|心配|懸念|リスク|遅れ|間に合わな|足りな|にくい|しかな|かもしれな/u],
    ["decision", /決定|決ま[りっ]|決めま(?:した|しょう)|(?<!よう)[にと]します。?$|で進めま|合意/u],
    ["remark", /^次回|次の会議|という(?:話|声|意見)/u],
    ["request", /ください|お願い(?!してい)/u],
    ["proposal", /たいです|たいと思|(?:ほう|方)が(?:いい|よい)|いかがで|提案/u],
    ["decision", /ましょう。?$/u],
    [
      "promise",
      /(?<!あり|[てで]い|でき|なり|思い|ござい|始め|終わり|終え|言い|わかり|もらい|おり|待ち|かかり|伸び|増え|足り)ます。?$/u,
    ],
  ],
  agreement: /^(?:はい|ええ|わかりました|承知|了解|賛成|いいですね|そうですね|そうしましょう)|ましょう。?$/u,
  toTitle: (sentence) => {
    let rest = sentence.trim();
    while (OPENING.test(rest)) rest = rest.replace(OPENING, "");
    rest = rest
      .replace(/[。．？！?!]+$/u, "")
      .replace(WRAPPING, "")
      .replace(/した(?:ほう|方)が(?:いい|よい).*$/u, "する")
      .replace(/私(?:から|[がは])、?/u, "");
    if (EMPTY.test(rest)) return "";
    const asked = rest.replace(ASKING, "");
    return asked === rest ? plainJapanese(rest) : fromTeForm(asked);
  },
  questionEnd: "か",
  refersBack: /^(?:それ|これ|あれ|そちら|そこ|その)/u,
  clauseEnd: /(?<=が、|ので、|けど、|から、)/u,
  keywords: (text) =>
    text
      .replace(new RegExp(DAY, "gu"), " ")
      .match(/[\p{Script=Katakana}\p{Script=Han}ー]{2,}|[A-Za-z][\w-]{2,}/gu) ?? [],
  subjects: (text) =>
    text
      .replace(new RegExp(`${DAY}|[\\d,.]+[\\p{Script=Han}]{0,2}|${COMMON_WORDS}`, "gu"), " ")
      .match(/[\p{Script=Katakana}\p{Script=Han}ー]{2,}|[A-Za-z][\w-]{2,}/gu) ?? [],
  person: /([\p{Script=Han}\p{Script=Katakana}ー・]{1,12})さん/u,
  directedTo: /([\p{Script=Han}\p{Script=Katakana}ー]{1,10}(?:さん)?)に(?:確認|聞|問い合わせ|相談)/u,
  due: new RegExp(`(${DAY}(?:の?${DAY})*${PART_OF_DAY}(?:の?中(?=に))?)`, "u"),
};
