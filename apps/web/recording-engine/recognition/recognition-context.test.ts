import type { GlossaryTerm } from "@rurove/api-client/resources/glossary";
import { expect, it } from "vitest";
import { buildRecognitionContext } from "./recognition-context";

const term = (text: string, more: Partial<GlossaryTerm> = {}) =>
  ({ term: text, translation: null, translation_language: null, source: "user", ...more }) as GlossaryTerm;

it("fills the room that the service gives, a member's own terms first, in the glossary's order", () => {
  const many = Array.from({ length: 3000 }, (_, index) =>
    term(String.fromCharCode(97 + (index % 26)).repeat(10)),
  );
  expect(buildRecognitionContext("", many, [])?.terms).toHaveLength(1000);
  const org = Array.from({ length: 1000 }, () => term("organising", { source: "org" }));
  const terms = buildRecognitionContext("", [...org, term("own")], [])?.terms;
  expect(terms?.at(-1)).toBe("own");
  expect(terms).toHaveLength(1000);
});

it("cuts the background between characters", () => {
  expect(buildRecognitionContext("漢".repeat(1001), [], [])?.text).toHaveLength(1000);
  expect([...(buildRecognitionContext("😀".repeat(400), [], [])?.text ?? "")]).toHaveLength(375);
});

it("adds translations into the languages of the meeting only", () => {
  const terms = [
    term("検収", { translation: "acceptance", translation_language: "en" }),
    term("納期", { translation: "thời hạn", translation_language: "vi" }),
  ];
  expect(buildRecognitionContext(null, terms, ["en"])).toEqual({
    terms: ["検収", "納期"],
    translation_terms: [{ source: "検収", target: "acceptance" }],
  });
  expect(buildRecognitionContext(" ", [], [])).toBeUndefined();
});
