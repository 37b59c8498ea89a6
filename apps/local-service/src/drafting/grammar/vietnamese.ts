import type { Grammar } from "./grammar";

const OPENING =
  /^(?:vâng|dạ|được(?: rồi)?|đồng ý|đúng rồi|vậy(?: thì)?|thế(?: thì)?|rồi|ừ|à|còn|nhưng|nên|vì)[,.]?\s+/iu;
const DAY =
  "(?:hôm nay|(?:sáng|trưa|chiều|tối) nay|ngày mai|ngày kia|tuần (?:này|sau|tới)|tháng (?:này|sau|tới)|cuối (?:tuần|tháng)|thứ (?:hai|ba|tư|năm|sáu|bảy)|chủ nhật|(?:mùng|ngày) \\d+)";

/** Most Vietnamese words have two syllables; pairs that touch one of these are no words. */
const COMMON_SYLLABLES =
  /(?:^| )(?:là|và|của|đã|đang|sẽ|có|không|thì|trong|cho|với|được|này|đó|các|những|tôi|chúng|ta|còn|lại|khi|nào|xong|hết|nếu|muốn|cuộc|họp|hôm|nay|thứ|chào|mọi|anh|chị|em|để|vào|trước|sau|ngay|ngày|tháng|tuần|nhé|phải|thêm|giúp|một|về|nói|làm|rồi|\p{L})(?: |$)/iu;

const wordPairs = (text: string): string[] => {
  const syllables = text.match(/\p{L}+/gu) ?? [];
  return syllables.flatMap((syllable, index) => {
    const next = syllables[index + 1];
    return next && !COMMON_SYLLABLES.test(`${syllable} ${next}`) ? [`${syllable} ${next}`] : [];
  });
};

/** A pair that is always followed by the same syllable is half a word: "nhà cung" of "nhà cung cấp". */
const wholeWord = (pair: string, text: string): string => {
  const longer = [...text.matchAll(new RegExp(`${pair} \\p{L}+`, "giu"))].map(([words]) =>
    words.toLowerCase(),
  );
  return longer.length > 1 && new Set(longer).size === 1 ? (longer[0] ?? pair) : pair;
};

export const vietnamese: Grammar = {
  locale: "vi",
  opening: OPENING,
  passing: /(?:họp|nói chuyện|trao đổi) về|^(?:chúng ta )?bắt đầu|^(?:chào|cảm ơn)/iu,
  cues: [
    ["unsettled", /chưa (?:rõ|quyết|chắc|xác định|biết)|cần xác nhận|phải hỏi/iu],
    ["risk", /rủi ro|lo (?:ngại|lắng|là)|phàn nàn|e rằng|chậm trễ|không kịp/iu],
    ["requirement", /bắt buộc|điều kiện|(?:cần )?phải/iu],
    ["change_request", /muốn (?:có|đổi|sửa|thêm|bỏ)|yêu cầu thay đổi|nên đổi/iu],
    [
      "request",
      /^(?:nhờ|xin|hãy)|giúp (?:tôi|em|anh|chị|mình)|làm ơn|^(?:anh|chị|em) \p{L}+ .*(?:nhé|được không)/iu,
    ],
    ["question", /\?$/u],
    ["decision", /quyết định|thống nhất|chốt|coi như hoàn tất|thì .* hoàn tất/iu],
    ["remark", /(?:lần|cuộc họp) (?:sau|tới|tiếp theo)|hẹn gặp/iu],
    ["proposal", /tôi muốn|đề xuất|đề nghị|hay là/iu],
    ["promise", /(?:tôi|em|anh|chị|chúng tôi|chúng ta) (?:sẽ|sửa|làm|gửi|chuẩn bị)|^để (?:tôi|em|anh|chị)/iu],
  ],
  agreement: /^(?:vâng|dạ|được|đồng ý|ok|nhất trí)/iu,
  toTitle: (sentence) => {
    let rest = sentence.trim();
    while (OPENING.test(rest)) rest = rest.replace(OPENING, "");
    rest = rest
      .replace(/[.!?]+$/u, "")
      .replace(/ (?:nhé|nhỉ|ạ|được không)$/iu, "")
      .replace(/^(?:tôi|em) sẽ |^để (?:tôi|em|anh|chị) |^(?:chúng ta )?(?:thống nhất|quyết định) /iu, "")
      .replace(
        /^(?:(?:[Nn]hờ )?(?:[Aa]nh|[Cc]hị|[Ee]m) )?\p{Lu}\p{L}+ (?=.*giúp (?:tôi|em|anh|chị|mình)(?: |$)|(?:liên hệ|lo|làm|gửi|gọi) )/u,
        "",
      )
      .replace(/ ?giúp (?:tôi|em|anh|chị|mình)(?= |$)/iu, "");
    return rest.charAt(0).toUpperCase() + rest.slice(1);
  },
  questionEnd: "?",
  refersBack: /(?:việc|cái|điều|chỗ) (?:đó|này)$|(?:^| )nó(?: |$)/iu,
  clauseEnd: /, (?=(?:nhưng|nên|vì)\b)/iu,
  keywords: wordPairs,
  subjects: (text) => wordPairs(text).map((pair) => wholeWord(pair, text)),
  person:
    /^(?:[Nn]hờ |[Aa]nh |[Cc]hị |[Ee]m )*(?!Nhờ|Xin|Hãy|Làm)(\p{Lu}\p{L}*(?: \p{Lu}\p{L}*)*)(?= \p{Ll})/u,
  directedTo: /hỏi (?:lại )?((?:\p{L}+ ?){1,3})/iu,
  due: new RegExp(`((?:(?:sáng|trưa|chiều|tối) )?${DAY}(?: ${DAY})*)`, "iu"),
};
