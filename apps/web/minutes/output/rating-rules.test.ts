import { expect, test } from "vitest";
import { fieldsNeedingComment, isEmptyRating } from "./rating-rules";

test("whoever gives three stars or fewer is asked why", () => {
  const scores = { transcript: 3, minutes: 4, ux: 1 };
  expect(fieldsNeedingComment({ scores, comments: { ux: "遅い", transcript: " " } })).toEqual(["transcript"]);
  expect(isEmptyRating({ scores: { ux: null }, comments: { ux: " " }, other: "" })).toBe(true);
  expect(isEmptyRating({ scores: { ux: null }, comments: {}, other: "よい" })).toBe(false);
});
