import type { GlossaryTerm } from "@rurove/api-client/resources/glossary";
import { expect, test } from "vitest";
import { listedTerms, matchingTerms } from "./glossary-list";

const term = (word: string, source: GlossaryTerm["source"], reading: string | null = null) =>
  ({ id: `${source} ${word}`, term: word, source, reading }) as GlossaryTerm;

test("a term of the organisation gives way to the same word, and stands behind it", () => {
  const listed = listedTerms([term("検収", "org"), term("KM-40", "org"), term("検収", "user")]);
  expect(listed.map(({ term: { id }, isOverridden }) => [id, isOverridden])).toEqual([
    ["org KM-40", false],
    ["user 検収", false],
    ["org 検収", true],
  ]);
});

test("the filter looks into every field, and leaves what was just saved", () => {
  const listed = listedTerms([
    term("KM-40", "user"),
    term("検収", "user", "けんしゅう"),
    term("校正", "user"),
  ]);
  const found = matchingTerms(listed, " km ", ["user 校正"]);
  expect(found.map(({ term: { id } }) => id)).toEqual(["user KM-40", "user 校正"]);
  expect(matchingTerms(listed, "しゅう", [])).toHaveLength(1);
});
