import { expect, test } from "vitest";
import { clauseEnds, repeatedLength, wordsIn } from "./spoken-text";

test.each([
  ["the same", "abcdefghij", "abcdefghijklm", 10],
  ["a few words changed", "abcdefghij", "abXdefgYijkl", 10],
  ["less than 70 % in common", "abcdefghij", "abcdeXXXXXXX", null],
  ["the same, but only after much else", "abcd", "XXXXXXXXXXXabcd", null],
  ["nothing known", "", "abc", 0],
])("how far a text repeats a known one: %s", (_, known, text, length) => {
  expect(repeatedLength(known, text)).toBe(length);
});

test("clauses end after marks of both scripts, and not within a number", () => {
  expect(clauseEnds("はい、3.5です。 Vâng, 3,5 m.")).toEqual([3, 9, 14, 19]);
});

test.each([
  ["from the middle of a word", "Xin chào các bạn", { from: 5, to: 13, skipsBrokenWord: true }, "các bạn"],
  ["from its beginning", "Xin chào các bạn", { from: 3, to: 7, skipsBrokenWord: true }, "chào"],
  ["without spaces", "始めましょう", { from: 2, to: 6, skipsBrokenWord: true }, "ましょう"],
  ["after a comma", "はい、進めます。", { from: 2, to: 8, skipsBrokenWord: false }, "進めます。"],
  ["only marks", "はい。", { from: 2, to: 3, skipsBrokenWord: false }, null],
  ["nothing left", "はい。", { from: 3, to: 3, skipsBrokenWord: false }, null],
])("words %s", (_, text, stretch, words) => {
  expect(wordsIn(text, stretch)).toBe(words);
});
