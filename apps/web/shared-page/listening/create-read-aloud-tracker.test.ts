import { expect, test } from "vitest";
import { createReadAloudTracker } from "./create-read-aloud-tracker";

const vi = (text: string, seq?: number) => ({ text, language: "vi" as const, seq });

/** A tracker whose drafts stand still for as long as the test says */
function track(...shown: string[]) {
  const tracker = createReadAloudTracker(shown.map((text) => vi(text)));
  let now = 0;
  return {
    drafts(waitMs: number, ...texts: string[]) {
      now += waitMs;
      return tracker
        .drafts(
          texts.map((text) => vi(text)),
          now,
        )
        .map(({ text }) => text);
    },
    final: (seq: number, text: string) => tracker.finals([vi(text, seq)]).map((item) => item.text),
  };
}

test("a draft is read by clauses that stand still, the rest once all of it does, and its final not again", () => {
  const { drafts, final } = track();
  expect(drafts(0, "Vâng, ta bắt")).toEqual([]);
  expect(drafts(250, "Vâng, ta bắt đầu")).toEqual([]);
  expect(drafts(250, "Vâng, ta bắt đầu nhé")).toEqual(["Vâng,"]);
  expect(drafts(900, "Vâng, ta bắt đầu nhé")).toEqual([]);
  expect(drafts(100, "Vâng, ta bắt đầu nhé")).toEqual(["ta bắt đầu nhé"]);
  expect(final(7, "Vâng, ta bắt đầu nhé.")).toEqual([]);
  expect(drafts(2000, "Vâng, ta bắt đầu nhé")).toEqual([]);
});

test.each([
  ["with other words", "Chúng ta sẽ bắt đầu vào thứ ba", "Chúng ta sẽ khởi đầu vào thứ ba", []],
  ["and goes on", "Chúng ta bắt đầu", "Chúng ta bắt đầu vào thứ ba", ["vào thứ ba"]],
  [
    "with other words, and goes on",
    "Chúng ta bắt dầu",
    "Chúng ta bắt đầu luôn vào thứ ba",
    ["luôn vào thứ ba"],
  ],
  ["not at all", "Chúng ta bắt đầu", "Xin hỏi giá?", ["Xin hỏi giá?"]],
])("a final that repeats what was read as a draft %s", (_, draft, text, read) => {
  const { drafts, final } = track();
  drafts(0, draft);
  expect(drafts(1000, draft)).toEqual([draft]);
  expect(final(1, text)).toEqual(read);
});

test("drafts that were shown at the beginning count as read, also when they come as finals", () => {
  const { drafts, final } = track("Đang nói");
  drafts(0, "Đang nói về giá");
  expect(drafts(1000, "Đang nói về giá")).toEqual(["về giá"]);
  expect(final(3, "Đang nói về giá")).toEqual([]);
});

test("of a final that grows only the new end is read", () => {
  const { final } = track();
  expect(final(1, "Vâng.")).toEqual(["Vâng."]);
  expect(final(1, "Vâng. Được.")).toEqual(["Được."]);
  expect(final(1, "Vâng.")).toEqual([]);
});
