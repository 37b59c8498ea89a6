import type { Grammar } from "./grammar";

const OPENING = /^(?:vâng|dạ|được|đồng ý|vậy(?: thì)?|rồi|ừ)[,.]?\s+/iu;
const DAY =
  "(?:hôm nay|ngày mai|ngày kia|tuần (?:này|sau)|tháng (?:này|sau)|cuối (?:tuần|tháng)|thứ (?:hai|ba|tư|năm|sáu|bảy)|chủ nhật|mùng \\d+(?: tháng sau)?|ngày \\d+)";

/** Most Vietnamese words have two syllables; pairs that touch one of these are no words. */
const COMMON_SYLLABLES =
  /(?:^| )(?:là|và|của|đã|đang|sẽ|có|không|thì|trong|cho|với|được|này|đó|các|những|tôi|chúng|ta|còn|lại|khi|nào|xong|hết|nếu|muốn|cuộc|họp|hôm|nay|thứ|\p{L})(?: |$)/iu;

export const vietnamese: Grammar = {
  locale: "vi",
  cues: [
    ["risk", /rủi ro|lo (?:ngại|lắng|là)|e rằng|chậm trễ|không kịp/iu],
    ["requirement", /bắt buộc|điều kiện|(?:cần )?phải/iu],
    ["change_request", /muốn (?:đổi|sửa|thêm|bỏ)|yêu cầu thay đổi|nên đổi/iu],
    ["request", /^(?:nhờ|xin|hãy)|giúp (?:tôi|em|mình)|làm ơn/iu],
    ["question", /\?$/u],
    ["unsettled", /chưa (?:rõ|quyết|chắc|xác định)|cần xác nhận|phải hỏi lại/iu],
    ["decision", /quyết định|thống nhất|chốt|coi như hoàn tất|thì .* hoàn tất/iu],
    ["remark", /(?:lần|cuộc họp) (?:sau|tới|tiếp theo)/iu],
    ["proposal", /tôi muốn|đề xuất|đề nghị|hay là/iu],
    ["promise", /(?:tôi|em|anh|chị|chúng tôi|chúng ta) (?:sẽ|sửa|làm|gửi|chuẩn bị)/iu],
  ],
  agreement: /^(?:vâng|dạ|được|đồng ý|ok|nhất trí)/iu,
  toTitle: (sentence) => {
    let rest = sentence.trim();
    while (OPENING.test(rest)) rest = rest.replace(OPENING, "");
    rest = rest.replace(/[.!?]+$/u, "").replace(/^(?:tôi|em) sẽ /iu, "");
    return rest.charAt(0).toUpperCase() + rest.slice(1);
  },
  keywords: (text) => {
    const syllables = text.match(/\p{L}+/gu) ?? [];
    return syllables.flatMap((syllable, index) => {
      const next = syllables[index + 1];
      return next && !COMMON_SYLLABLES.test(`${syllable} ${next}`) ? [`${syllable} ${next}`] : [];
    });
  },
  person: /(?:nhờ|anh|chị) (\p{Lu}\p{L}*(?: \p{Lu}\p{L}*)*)/u,
  directedTo: /hỏi (?:lại )?((?:\p{L}+ ?){1,3})/iu,
  due: new RegExp(`((?:(?:sáng|trưa|chiều|tối) )?${DAY})`, "iu"),
};
