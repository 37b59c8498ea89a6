import { expect, test } from "vitest";
import { correctSpelling } from "./correct-spelling";

const TEXTS = ["データ移行のリハーサル", "Release of the Backlog plan"];

test.each([
  ["リハサル", "リハーサル"],
  ["リハーサロ", "リハーサル"],
  ["リハーーサル", "リハーサル"],
  ["backlig", "backlog"],
  // One that is there, too short, within another word, or of characters that are words
  ["plan", "plan"],
  ["pln", "pln"],
  ["easa", "easa"],
  ["移行作業", "移行作業"],
])("%s is taken for %s", (typed, meant) => expect(correctSpelling([typed], TEXTS)).toEqual([meant]));
