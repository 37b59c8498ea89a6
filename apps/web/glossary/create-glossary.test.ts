import { ApiClientError, createApiClient } from "@rurove/api-client/create-client";
import type { GlossaryDraft, GlossaryTerm } from "@rurove/api-client/resources/glossary";
import { beforeEach, expect, test, vi } from "vitest";
import { underWay } from "../saving/under-way";
import { registerApiClient } from "../service/registry";
import { createGlossary, type WaitingTerm } from "./create-glossary";

const draft = (term: string, reading: string | null = null): GlossaryDraft => ({
  term,
  reading,
  translation: null,
  translation_language: null,
  description: null,
});

let terms: GlossaryTerm[];
/** What happens to the next requests, one after the other */
let faults: (null | "before" | "after" | 401 | 422 | 503)[];
let memory: readonly WaitingTerm[] | null;

const refuse = (status: number) => Response.json({ error: { code: "refused" } }, { status });
const client = createApiClient({
  baseUrl: "",
  async fetch(url, { method, body }) {
    const fault = faults.shift();
    if (fault === "before") throw new TypeError("offline");
    if (typeof fault === "number") return refuse(fault);
    const answer = carryOut(method ?? "GET", String(url), body);
    if (fault === "after") throw new TypeError("offline");
    return answer;
  },
});
function carryOut(method: string, url: string, body: unknown): Response {
  if (method === "GET") return Response.json({ terms });
  if (method === "DELETE") {
    const id = decodeURIComponent(url.split("/").at(-1) ?? "");
    if (!terms.some((term) => term.id === id)) return refuse(404);
    terms = terms.filter((term) => term.id !== id);
    return Response.json({});
  }
  const term: GlossaryDraft = JSON.parse(String(body));
  if (terms.some((other) => other.term === term.term)) return refuse(409);
  const added: GlossaryTerm = { ...term, id: `${term.term}-${terms.length}`, source: "user", scope: "user" };
  terms = [...terms, added];
  return Response.json(added);
}

const open = (retryMs = 0) =>
  createGlossary({
    client,
    folderId: undefined,
    kept: {
      read: async () => memory ?? undefined,
      write: (waiting) => {
        memory = waiting;
      },
    },
    retryMs,
  });

beforeEach(() => {
  registerApiClient(client);
  terms = [];
  faults = [];
  memory = null;
});

test("500 terms, typed faster than a bad network takes them, are stored once each", async () => {
  const glossary = open();
  const kinds = [null, "before", "after", 503, null, "after", "before", "before"] as const;
  faults = Array.from(
    { length: 900 },
    (_, index) => kinds[(index * 7 + (index >> 3)) % kinds.length] ?? null,
  );
  const words = Array.from({ length: 500 }, (_, index) => `用語${index}`);
  for (const word of words) glossary.add(draft(word));
  await vi.waitFor(() => expect(glossary.getState().waiting).toEqual([]));
  expect(terms.map(({ term }) => term)).toEqual(words);
  expect(glossary.getState().terms).toEqual(terms);
  expect(memory).toBeNull();
});

test("terms that were typed before a crash are stored after it", async () => {
  faults = Array(99).fill("before");
  const crashed = open(60_000);
  crashed.add(draft("検収"));
  crashed.add(draft("校正"));
  await vi.waitFor(() => expect(crashed.getState().isStuck).toBe(true));
  faults = [];
  await open().resume();
  await vi.waitFor(() => expect(terms.map(({ term }) => term)).toEqual(["検収", "校正"]));
});

test("terms that a lost session has held up are stored after the next sign-in", async () => {
  faults = [401];
  const glossary = open();
  glossary.add(draft("検収"));
  glossary.add(draft("校正"));
  await vi.waitFor(() => expect(faults).toEqual([]));
  await open().resume();
  await vi.waitFor(() => expect(terms.map(({ term }) => term)).toEqual(["検収", "校正"]));
});

test.each([
  ["refused", 422, 1],
  ["held up for a moment", 503, 0],
] as const)(
  "a term that is %s (%i) after its editor was closed is told %i times",
  async (_, status, told) => {
    const glossary = open();
    faults = [status];
    glossary.add(draft("検収"));
    await vi.waitFor(() =>
      expect([glossary.getState().waiting[0]?.refusedCode, terms.length]).not.toEqual([undefined, 0]),
    );
    expect(underWay().getState().failed).toHaveLength(told);
  },
);

test("a word that is there with another meaning is kept for whoever typed it, and holds up nobody", async () => {
  const glossary = open();
  // A colleague's, which isn't in the list yet
  carryOut("POST", "", JSON.stringify(draft("検収")));
  glossary.add(draft("検収", "けんしゅう"));
  glossary.add(draft("校正"));
  await vi.waitFor(() => expect(terms).toHaveLength(2));
  await vi.waitFor(() =>
    expect(glossary.getState().waiting).toMatchObject([
      { term: { reading: "けんしゅう" }, refusedCode: expect.any(String) },
    ]),
  );
  expect(glossary.getState().terms.map(({ term }) => term)).toEqual(["検収", "校正"]);
});

test("a deleted term comes back as it was, and never over a newer one", async () => {
  const glossary = open();
  glossary.add(draft("検収", "けんしゅう"));
  await vi.waitFor(() => expect(glossary.getState().terms).toHaveLength(1));
  const [term] = glossary.getState().terms as [GlossaryTerm];
  faults = ["after"];
  await glossary.remove(term);
  expect(terms).toEqual([]);
  expect(await glossary.restore(term)).toBe(true);
  expect(terms).toMatchObject([draft("検収", "けんしゅう")]);

  await glossary.remove(glossary.getState().terms[0] as GlossaryTerm);
  carryOut("POST", "", JSON.stringify(draft("検収")));
  expect(await glossary.restore(term)).toBe(false);
  expect(terms).toMatchObject([draft("検収")]);
});

test("a term that can't be deleted is there again", async () => {
  const glossary = open();
  glossary.add(draft("検収"));
  await vi.waitFor(() => expect(glossary.getState().terms).toHaveLength(1));
  faults = [503];
  await expect(glossary.remove(glossary.getState().terms[0] as GlossaryTerm)).rejects.toThrow(ApiClientError);
  expect(glossary.getState().terms).toEqual(terms);
});
