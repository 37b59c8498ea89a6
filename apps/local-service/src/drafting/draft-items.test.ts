import { describe, expect, test } from "vitest";
import { draftItems } from "./draft-items";

/** "A: text" lines become what two or more people say in turn. */
const heard = (...lines: string[]) =>
  draftItems(
    lines.map((line, index) => {
      const [speaker = "", text = ""] = line.split(/: (.*)/s);
      return { id: String(index + 1), text, quote: text, speaker, startMs: index * 5000, fileLine: null };
    }),
  ).map(({ type, title, owner_text, assignee_text, due_text, directed_to_text, evidence }) => ({
    type,
    title,
    who: assignee_text ?? owner_text ?? directed_to_text,
    due: due_text,
    lines: evidence.map(({ id }) => id).join(),
  }));

describe("reads what is decided, asked and promised", () => {
  test.each([
    [
      "an accepted question is a decision",
      ["佐藤: 英語の画面も、同じ日に公開しますか。", "鈴木: はい、3言語を同時に公開します。"],
      { type: "decision", title: "3言語を同時に公開する", who: "鈴木", due: null, lines: "1,2" },
    ],
    [
      "a question that the answer leaves open stays open",
      ["高橋: 請求書は何年分まで出しますか。", "佐藤: 経理に確認しないと決められないので、持ち帰ります。"],
      { type: "open_question", title: "請求書は何年分まで出すか", who: "経理", due: null, lines: "1,2" },
    ],
    [
      "a mere yes leaves the words of the question",
      ["山口: 開始日は10月1日でいいですか？", "井上: はい、大丈夫です。"],
      { type: "decision", title: "開始日は10月1日", who: "井上", due: null, lines: "1,2" },
    ],
    [
      "what is not decided is no decision",
      ["中村: ポスターはまだ決まっていません。"],
      { type: "open_question", title: "ポスターはまだ決まっていない", who: "中村", due: null, lines: "1" },
    ],
    [
      "a polite question can be a request",
      [
        "山口: 井上さん、倉庫に在庫を確認してもらえますか？",
        "井上: わかりました。来週の木曜までに確認します。",
      ],
      { type: "task", title: "倉庫に在庫を確認する", who: "井上", due: "来週の木曜", lines: "1,2" },
    ],
    [
      "a promise has the speaker's name and the day that was said",
      ["ラン: 文言の案は、私が金曜までに作ります。"],
      { type: "task", title: "文言の案は、金曜までに作る", who: "ラン", due: "金曜", lines: "1" },
    ],
    [
      "a verb that only looks like a noun with する",
      ["佐藤: 案内の係を増やしましょう。"],
      { type: "decision", title: "案内の係を増やす", who: "佐藤", due: null, lines: "1" },
    ],
    [
      "what must not be done",
      ["佐藤: 2番のリフトは点検中なので使わないでください。"],
      { type: "task", title: "2番のリフトは点検中なので使わない", who: "佐藤", due: null, lines: "1" },
    ],
    [
      "a request goes to whoever is named",
      ["佐藤: 置き場の写真を貼る件は、田中さんにお願いします。"],
      { type: "task", title: "置き場の写真を貼る", who: "田中", due: null, lines: "1" },
    ],
    [
      "a wish and the answer to it",
      ["ラン: 説明文を短くしてほしいという声が来ています。", "佐藤: 2行に収まる長さに直しましょう。"],
      { type: "change_request", title: "説明文を短くしてほしい", who: null, due: null, lines: "1,2" },
    ],
    [
      "English: asked, taken and due",
      ["Emma: Tom, could you fix that by tomorrow?", "Tom: Sure, I'll change it this afternoon."],
      { type: "task", title: "Fix that by tomorrow", who: "Tom", due: "tomorrow", lines: "1,2" },
    ],
    [
      "English: no answer yet",
      ["Sarah: Do we have a quote from the movers?", "Mike: Not yet. They call back on Friday."],
      {
        type: "open_question",
        title: "Do we have a quote from the movers?",
        who: null,
        due: null,
        lines: "1,2",
      },
    ],
    [
      "Vietnamese: promised for a day",
      ["Lan: Vậy tôi sẽ gửi bản dịch vào thứ Năm."],
      { type: "task", title: "Gửi bản dịch vào thứ Năm", who: "Lan", due: "thứ Năm", lines: "1" },
    ],
  ])("%s", (_, lines, item) => {
    expect(heard(...lines)).toEqual([item]);
  });

  test("small talk, reports and settled questions are no items, and a matter counts once", () => {
    const lines = [
      "佐藤: それでは、第8回の定例会を始めます。",
      "佐藤: 今日は結合テストについて話しましょう。",
      "鈴木: テストは120件のうち112件が終わりました。",
      "高橋: 予定どおりですか。",
      "鈴木: 先週と同じ進み方です。",
      "佐藤: おはようございます。本日はどうぞよろしくお願いいたします。",
      "鈴木: よろしくお願いします。",
    ];
    expect(heard(...lines)).toEqual([]);
    const promise = "鈴木: 木曜に再テストします。";
    expect(heard(promise, "佐藤: わかりました。", promise)).toHaveLength(1);
  });
});
