import { createApiClient } from "@rurove/api-client/create-client";
import type { GlossaryTerm } from "@rurove/api-client/resources/glossary";
import { expect, test } from "vitest";
import { registerApiClient } from "../service/registry";
import { createTermSaving } from "./create-term-saving";

const term: GlossaryTerm = {
  id: "a",
  term: "検収",
  reading: null,
  translation: null,
  translation_language: null,
  description: null,
  source: "project",
  scope: "project",
};

test("a term that a colleague has deleted comes back only if the member says so", async () => {
  let terms: GlossaryTerm[] = [];
  registerApiClient(
    createApiClient({
      baseUrl: "",
      async fetch(_url, { method, body }) {
        if (method === "GET") return Response.json({ terms });
        terms = [{ ...term, ...JSON.parse(String(body)), id: "b" }];
        return Response.json(terms[0]);
      },
    }),
  );
  const kept = { read: async () => undefined, write: () => {} };
  const saving = createTermSaving("folder", term, kept, () => {});
  saving.type((text) => ({ ...text, description: "受け入れ" }));
  expect(await saving.save()).toBe(false);
  expect([saving.getState().problem?.kind, terms]).toEqual(["conflict", []]);

  saving.settle(saving.getState().text);
  expect(await saving.save()).toBe(true);
  expect(terms).toMatchObject([{ term: "検収", description: "受け入れ" }]);
});
