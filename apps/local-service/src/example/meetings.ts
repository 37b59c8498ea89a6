import { newRecorder } from "../rules/meetings/new-meeting";
import { generationOf } from "../rules/minutes/review-record";
import { editTranscript } from "../rules/transcript/edit-transcript";
import type { Service } from "../service";
import { JAPANESE_SCRIPT } from "../speech/speech-script";
import { now } from "../store/clock";
import { exampleId, exampleSegmentId } from "../store/ids";
import { exampleUserId, FORMER_COLLEAGUE, KOMOREBI } from "./accounts";
import { EXAMPLE_RECORDER } from "./colleagues";
import {
  addExampleMeeting,
  dialogue,
  type ExampleItem,
  type ExampleLine,
  type ExampleMeeting,
} from "./example-meeting";
import { FOLDERS } from "./folders";
import { seedImprovementMeetings } from "./improvement-meetings";
import { seedStudioMeetings } from "./studio-meetings";
import { EXHIBITION_TEMPLATE } from "./templates";
import { exampleTimes } from "./times";
import { seedVietnameseMeetings } from "./vietnamese-meetings";

/** The first lines of the regular meeting, spread over the time that has passed. */
const overheard = (count: number, minutes: number): ExampleLine[] =>
  JAPANESE_SCRIPT.slice(0, count).map(({ speaker, text }, index) => ({
    speaker,
    text,
    at: Math.round(5 + (index * minutes * 60) / count),
  }));

/** Translated at first; small talk was cut, and one misheard word corrected. */
const REGULAR_MEETING_LINES = JAPANESE_SCRIPT.map(
  ({ speaker, text, at, translations }, index): ExampleLine => ({
    speaker,
    text,
    at,
    translated: index < 8 ? translations.en : undefined,
    cut: [12, 13].includes(index),
    misheard: index === 9 ? text.replace("説明文", "説明分") : undefined,
  }),
);

const REGULAR_MEETING_ITEMS: ExampleItem[] = [
  {
    type: "decision",
    title: "結合テストの完了条件",
    detail: "木曜の再テストで全件合格なら完了とする",
    person: "佐藤",
    lines: [7],
  },
  { type: "decision", title: "公開日は来月1日", detail: "予定どおり公開する", person: "佐藤", lines: [8, 9] },
  {
    type: "decision",
    title: "3言語を同時に公開",
    detail: "日本語、英語、ベトナム語",
    person: "佐藤",
    lines: [21, 22],
  },
  {
    type: "change_request",
    title: "ログイン画面の説明文を短くする",
    detail: "スマートフォンで2行に収める",
    person: "サポート",
    lines: [10, 11],
  },
  {
    type: "task",
    title: "通知メールの不具合を直す",
    detail: "残り8件の再テストの前提",
    person: "鈴木",
    due: "水曜の夕方",
    lines: [4, 6],
  },
  { type: "task", title: "説明文の案を作る", person: "話者 4", due: "金曜まで", lines: [12] },
  {
    type: "task",
    title: "データ移行のリハーサルをする",
    detail: "夜間の2時間で終わるか確かめる",
    person: "鈴木",
    due: "来週",
    lines: [17, 18],
  },
  { type: "task", title: "販売店へ公開の案内を送る", person: "高橋", lines: [20] },
  { type: "task", title: "操作説明の動画を用意する" },
  {
    type: "open_question",
    title: "請求書を何年分まで出すか",
    detail: "経理の回答待ち",
    to: "経理",
    lines: [15, 16],
  },
  {
    type: "risk",
    title: "データ移行が夜間に終わらないおそれ",
    detail: "件数が増えている",
    person: "鈴木",
    lines: [17],
  },
  { type: "requirement", title: "移行中はお知らせ画面を出す", person: "佐藤", lines: [19] },
  { type: "other", title: "次回は来週の同じ時間", lines: [23] },
];

export function seedMeetings(service: Service): void {
  const { ago, on } = exampleTimes("Asia/Tokyo");
  const misaki = exampleUserId("misaki.sato");
  const kenta = exampleUserId("kenta.suzuki");
  const naoto = exampleUserId("naoto.takahashi");
  const lan = exampleUserId("lan.nguyen");

  const add = (meeting: Omit<ExampleMeeting, "org_id" | "created_by"> & { created_by?: string }) =>
    addExampleMeeting(service, { org_id: KOMOREBI, created_by: misaki, ...meeting });

  const regular = add({
    number: 1,
    title: "マイページ刷新プロジェクト 第8回 定例会",
    project_id: FOLDERS.portal,
    created_at: on(1, "10:00"),
    minutes: 52,
    favourite_of: [misaki],
    context: "第7回からの宿題は、結合テストの残りと公開日。高橋さんは途中から参加。",
    lines: REGULAR_MEETING_LINES,
    speakers: ["佐藤 美咲", "鈴木 健太", "高橋 直人"],
    versions: [
      { status: "approved", items: REGULAR_MEETING_ITEMS.slice(0, -2) },
      { status: "approved", items: REGULAR_MEETING_ITEMS },
    ],
  });
  regular.marks[misaki] = [exampleSegmentId(1, 9), exampleSegmentId(1, 16)];

  add({
    number: 2,
    title: "公開前の最終確認",
    project_id: FOLDERS.portal,
    created_at: ago(180),
    minutes: 34,
    context: "公開は来月1日。請求書の表示年数は、経理の回答を待っている。",
    lines: dialogue(
      "2 再テストは全件合格しました。",
      "1 経理の回答は5年分でした。",
      "1 では、請求書は5年分まで表示しましょう。",
      "2 画面の修正は、今日中に終わらせます。",
      "1 来月1日の朝9時に公開します。",
    ),
    speakers: ["佐藤 美咲", "鈴木 健太"],
    versions: [
      {
        status: "draft",
        items: [
          { type: "decision", title: "公開は来月1日の朝9時", person: "佐藤", lines: [5] },
          { type: "task", title: "請求書の表示を5年分にする", person: "鈴木", due: "今日中", lines: [3, 4] },
        ],
      },
    ],
  });

  add({
    number: 3,
    title: "結合テスト 進捗確認",
    project_id: FOLDERS.portal,
    created_by: kenta,
    created_at: ago(18),
    lines: overheard(8, 18),
    recorder: newRecorder({ state: "recording", holder: EXAMPLE_RECORDER, epoch: 1, seen_at: ago(0) }),
  });
  add({
    number: 4,
    title: "問い合わせ対応の見直し",
    project_id: FOLDERS.portal,
    created_at: ago(40),
    lines: dialogue(
      "最近、電話の待ち時間が長いという声があります。",
      "昼の12時台に集中しています。",
      "当番を1人増やせないでしょうか。",
      "来週から試してみましょう。",
    ),
    recorder: newRecorder({
      state: "interrupted",
      holder: "closed-page",
      epoch: 1,
      seen_at: ago(12),
      incomplete: true,
    }),
  });
  add({
    number: 5,
    title: "部品棚の配置換え",
    project_id: FOLDERS.factory,
    created_by: lan,
    created_at: ago(25),
    lines: overheard(5, 20),
    recorder: newRecorder({ state: "paused", holder: EXAMPLE_RECORDER, epoch: 1, seen_at: ago(0) }),
  });
  add({
    number: 6,
    title: "昼礼メモ",
    project_id: FOLDERS.private,
    created_at: ago(300),
    minutes: 11,
    lines: dialogue(
      "1 今日の出荷は午後2時までです。",
      "1 2番のリフトは点検中なので使わないでください。",
      "1 明日の昼礼は10分早く始めます。",
    ),
  });
  add({
    number: 7,
    title: "販売店ヒアリング 録音",
    project_id: FOLDERS.sales,
    source: "upload_audio",
    status: "transcribing",
    created_at: ago(10),
    minutes: 0,
    duration_seconds: null,
    lines: [],
  });
  add({
    number: 8,
    title: "週次の受注確認",
    project_id: FOLDERS.sales,
    created_by: naoto,
    status: "generating",
    created_at: ago(60),
    minutes: 27,
    lines: overheard(8, 27),
  });
  // Without settings it rests in this state, so that there is always one to look at.
  Object.assign(generationOf(service.store, exampleId("meeting", 8)), {
    state: "running",
    started_at: now(),
  });
  add({
    number: 9,
    title: "仕入先との価格相談",
    project_id: FOLDERS.factory,
    status: "failed",
    created_at: on(2, "15:00"),
    minutes: 40,
    lines: overheard(6, 40),
  });

  const training = add({
    number: 10,
    title: "新人研修 ふりかえり",
    project_id: FOLDERS.private,
    source: "import_transcript",
    status: "ready",
    created_at: on(40, "11:00"),
    minutes: 63,
    lines: dialogue(
      "今週の研修で難しかったことは何ですか。",
      "図面の記号を覚えるところです。",
      "記号の一覧を机に貼ると楽ですよ。",
      "ありがとうございます。やってみます。",
    ),
  });
  for (const segment of training.transcript.segments) {
    const speaker_label = segment.speaker_key === "1" ? "講師" : "受講者";
    Object.assign(segment, { t_start_ms: null, t_end_ms: null });
    segment.source = { line_start: segment.seq, line_end: segment.seq, speaker_label };
  }

  add({
    number: 11,
    title: "展示会の出展打ち合わせ",
    project_id: FOLDERS.sales,
    source: "meeting_bot",
    created_at: ago(15),
    lines: overheard(6, 15),
  });
  add({
    number: 12,
    title: "四半期の振り返り",
    project_id: FOLDERS.sales,
    created_by: naoto,
    created_at: on(4, "13:00"),
    minutes: 88,
    lines: dialogue(
      "売上は前の期より8%伸びました。",
      "新しい販売店が5社増えています。",
      "来期は訪問の回数より、継続率を見ましょう。",
    ),
    speakers: ["高橋 直人", "佐藤 美咲"],
    versions: [
      {
        status: "approved",
        items: [{ type: "decision", title: "来期の目標は継続率", person: "高橋", lines: [3] }],
      },
    ],
  });
  add({
    number: 13,
    title: "安全衛生委員会",
    project_id: FOLDERS.factory,
    created_by: FORMER_COLLEAGUE,
    created_at: on(9, "16:00"),
    minutes: 45,
    favourite_of: [misaki],
    lines: dialogue("先月の事故はありませんでした。", "避難訓練は15日に行います。"),
    speakers: ["松本 恵", "田中 由美"],
    versions: [
      {
        status: "approved",
        items: [{ type: "task", title: "避難訓練の案内を出す", person: "田中", due: "10日", lines: [2] }],
      },
    ],
  });
  add({
    number: 14,
    title: "画面設計レビュー",
    project_id: FOLDERS.portal,
    created_by: kenta,
    created_at: on(3, "14:00"),
    lines: overheard(4, 30),
  });
  const carriers: ExampleItem[] = [
    { type: "open_question", title: "年末の3便に対応できるか", to: "配送会社", lines: [2, 3] },
  ];
  const { transcript } = add({
    number: 15,
    title: "配送会社との面談",
    project_id: FOLDERS.sales,
    source: "meeting_bot",
    created_at: on(3, "10:30"),
    minutes: 38,
    lines: dialogue(
      "配送は毎日2便でお願いしています。",
      "年末だけ3便にできますか。",
      "人の手配ができるか、確認して返事をします。",
    ),
    versions: [
      { status: "draft", items: carriers },
      { status: "draft", items: carriers },
    ],
  });
  // Corrected since the draft was written, which the draft's page points out.
  const [, question, answer] = transcript.segments.map(({ id }) => id);
  const expected_text = "年末だけ3便にできますか。";
  const text = "年末だけは、3便にできますか。";
  editTranscript(transcript, { kind: "edit", segment_id: question ?? "", expected_text, text });
  editTranscript(transcript, { kind: "cut", segment_ids: [answer ?? ""] });

  seedImprovementMeetings(add);

  add({
    number: 32,
    title: "展示会 1日目のふりかえり",
    project_id: FOLDERS.sales,
    created_at: on(6, "17:30"),
    minutes: 18,
    lines: dialogue(
      "1 浅井製作所は、短い納期に関心がありました。見積もりを木曜までに送ります。",
      "2 森田工業は、部品の色分けを気に入っていました。来週、見本を届けます。",
      "1 大和機械には、価格が高いと言われました。",
      "2 値引きの案を、月末までに作りましょう。",
      "1 午後は人が多くて、案内の係が足りませんでした。",
    ),
    speakers: ["佐藤 美咲", "高橋 直人"],
    versions: [
      {
        status: "draft",
        items: [
          {
            type: "decision",
            title: "見積もりを送る",
            detail: "短い納期",
            person: "浅井製作所",
            due: "木曜",
            lines: [1],
          },
          {
            type: "decision",
            title: "見本を届ける",
            detail: "部品の色分け",
            person: "森田工業",
            due: "来週",
            lines: [2],
          },
          {
            type: "decision",
            title: "値引きの案を作る",
            detail: "価格",
            person: "大和機械",
            due: "月末",
            lines: [3, 4],
          },
        ],
      },
    ],
    drafted_with: EXHIBITION_TEMPLATE,
  });

  add({
    number: 33,
    title: "展示会 2日目のふりかえりと、来場者への連絡の分担",
    project_id: FOLDERS.sales,
    created_at: on(5, "17:40"),
    minutes: 26,
    lines: dialogue(
      "1 浅井製作所の西村さんは、今の締め具を年内に替えたいそうです。価格と納期を、火曜までに返事します。",
      "2 森田工業は、手袋のままで回せるかどうかを現場で試したいと言っていました。",
      "1 大和機械の購買の方は、5年間の部品の供給を書面で約束してほしいそうです。",
      "2 それは、品質保証のグエン・ティ・ランさんに確認しないと答えられません。",
      "1 カタログの在庫が、最終日の午後までもたないかもしれません。",
    ),
    speakers: ["佐藤 美咲", "高橋 直人"],
    versions: [
      {
        status: "approved",
        items: [
          {
            type: "task",
            title: "年内に締め具を替えられるように、価格と納期を2つの案で見積もって西村さんに送る",
            detail:
              "標準品をそのまま使う案と、取り付け穴を今の機械に合わせる案。\n合わせる案は、図面の確認に1週間かかることも書き添える。",
            person: "高橋 直人",
            due: "来週の火曜、午前中まで",
            lines: [1],
          },
          {
            type: "requirement",
            title: "厚い手袋をしたままでも、片手で締め具を回して、止まった位置を見て確かめられること",
            detail: "現場で3日間試してもらい、2つの大きさのつまみを比べる。",
            person: "森田工業 製造部 森田 久美子",
            lines: [2],
          },
          {
            type: "open_question",
            title: "部品を5年間供給できることを、契約書とは別の書面で約束してよいか",
            detail: "大和機械の購買の規則で、見積もりより前に必要。",
            person: "佐藤 美咲",
            to: "品質保証部 グエン・ティ・ラン",
            lines: [3, 4],
          },
          {
            type: "risk",
            title: "最終日の午後に日本語のカタログがなくなり、来場者に渡せなくなる",
            person: "佐藤 美咲",
            lines: [5],
          },
        ],
      },
    ],
    drafted_with: EXHIBITION_TEMPLATE,
  });

  const trashed = { project_id: FOLDERS.private, minutes: 12, lines: [] };
  add({
    ...trashed,
    number: 30,
    title: "旧サイトの棚卸し",
    created_at: on(8, "13:00"),
    deleted: { by: misaki, at: on(6, "17:40"), audio_going: false },
  });
  add({
    ...trashed,
    number: 31,
    title: "議事録テスト",
    created_at: on(28, "09:30"),
    deleted: { by: misaki, at: on(27, "09:50"), audio_going: true },
  });

  seedStudioMeetings(service);
  seedVietnameseMeetings(service);
}
