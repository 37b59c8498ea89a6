import { beforeEach, expect, it, vi } from "vitest";
import { registerApiClient } from "../service/registry";
import { createFeedbackDraft } from "./create-feedback-draft";

const kept = new Map<string, unknown>();
vi.mock("../kept-here/kept-draft", () => ({
  createKeptDraft: (_client: unknown, { kind }: { kind: string }) => ({
    read: async () => kept.get(kind) ?? undefined,
    write: (draft: unknown) => void kept.set(kind, draft),
  }),
}));
beforeEach(() => {
  kept.clear();
  registerApiClient(client);
  post.mockReset().mockResolvedValue(undefined);
  URL.createObjectURL = () => "blob:x";
  URL.revokeObjectURL = () => {};
});

const files = (...names: string[]) => names.map((name) => new File([name], name));
const post = vi.fn();
const client = { post } as never;
const create = (read = async (file: File) => file as Blob | "imageUnreadable") =>
  createFeedbackDraft(client, read);
const place = { pagePath: "/ja/meetings", locale: "ja", viewportWidth: 1366, viewportHeight: 768 };

it("takes five pictures, and goes on after one that can't be read", async () => {
  const draft = create(async (file) => (file.name === "broken" ? "imageUnreadable" : file));
  await draft.add(files("1", "broken", "2"));
  expect(draft.getState()).toMatchObject({ notice: "imageUnreadable", preparing: 0 });
  await draft.add(files("3", "4", "5", "6"));
  expect(draft.getState().screenshots.map(({ picture }) => (picture as File).name)).toEqual([..."12345"]);
  expect(draft.getState().notice).toBe("limitReached");
});

it("doesn't let a picture into the next message that came too late for the last", async () => {
  let finish = (_picture: Blob) => {};
  const draft = create(() => new Promise((resolve) => (finish = resolve)));
  const adding = draft.add(files("late"));
  await draft.send(place);
  finish(new Blob());
  await adding;
  expect(draft.getState()).toMatchObject({ screenshots: [], preparing: 0 });
});

it("brings back what was typed and attached before the page ended, until it is sent", async () => {
  const before = create();
  before.say({ body: "色を付けたい" });
  await before.add(files("1"));
  const after = create();
  await after.resume();
  expect(after.getState()).toMatchObject({ body: "色を付けたい", screenshots: [{ url: "blob:x" }] });
  await after.send(place);
  const next = create();
  await next.resume();
  expect(next.getState()).toMatchObject({ body: "", screenshots: [] });
});

it("still has the pictures when somebody types before the storage has answered", async () => {
  await create().add(files("1"));
  const draft = create();
  const resuming = draft.resume();
  draft.say({ body: "もう一枚" });
  await resuming;
  await draft.add(files("2"));
  expect(draft.getState()).toMatchObject({ body: "もう一枚", screenshots: [{}, {}] });
});

it("loses nothing that couldn't be sent, and sends it once for all who ask meanwhile", async () => {
  const draft = create();
  draft.say({ body: "色を付けたい" });
  for (const error of [new TypeError("offline"), new TypeError("offline")]) post.mockRejectedValueOnce(error);
  expect(await draft.send(place)).toBe(false);
  expect(draft.getState()).toMatchObject({ body: "色を付けたい", isSending: false });
  expect(await Promise.all([draft.send(place), draft.send(place)])).toEqual([true, true]);
  expect(post).toHaveBeenCalledTimes(3);
  expect(draft.getState().body).toBe("");
});
