// @vitest-environment node

import type { LocalApi, LocalApiResult } from "@rurove/desktop-contract/local-api";
import { expect, it, vi } from "vitest";
import { createLocalApiClient } from "./create-local-api-client";
import { createLocalApiFetch } from "./create-local-api-fetch";
import { encodeLocalApiBody } from "./encode-local-api-body";

const session = { apiBase: "https://service.example", epoch: "boot.2" };

function localApiAnswering(answer: Promise<LocalApiResult> | LocalApiResult) {
  return { request: vi.fn(async () => answer), cancel: vi.fn() } as unknown as LocalApi & {
    request: ReturnType<typeof vi.fn>;
    cancel: ReturnType<typeof vi.fn>;
  };
}

const json = (value: unknown): LocalApiResult => ({
  ok: true,
  value: {
    status: 200,
    headers: [["content-type", "application/json"]],
    body: new TextEncoder().encode(JSON.stringify(value)),
  },
});

it("carries a request to the shell and its answer back", async () => {
  const localApi = localApiAnswering(json({ id: "7" }));
  const client = createLocalApiClient(localApi, session);
  await expect(client.post("/api/v1/projects?x=1", { name: "営業部" })).resolves.toEqual({ id: "7" });
  expect(localApi.request).toHaveBeenCalledExactlyOnceWith({
    version: 1,
    id: expect.stringMatching(/^[0-9a-f]{32}$/),
    epoch: "boot.2",
    method: "POST",
    path: "/api/v1/projects?x=1",
    headers: {},
    body: { kind: "json", text: '{"name":"営業部"}' },
  });
  expect(client.stream).toBeUndefined();
});

it("reads an answer without a body", async () => {
  const localApi = localApiAnswering({
    ok: true,
    value: { status: 204, headers: [], body: new Uint8Array() },
  });
  await expect(createLocalApiClient(localApi, session).delete("/api/v1/x")).resolves.toEqual({});
});

it("fails with the shell's code as a network failure would", async () => {
  const client = createLocalApiClient(localApiAnswering({ ok: false, code: "session_stale" }), session);
  await expect(client.get("/api/v1/x")).rejects.toMatchObject({ code: "session_stale" });
  await expect(client.get("/api/v1/x")).rejects.toBeInstanceOf(TypeError);
});

it("sends nothing to other addresses", async () => {
  const localApi = localApiAnswering(json({}));
  const fetch = createLocalApiFetch(localApi, session);
  await expect(fetch("https://service.example.evil/api/v1/x", {})).rejects.toMatchObject({
    code: "unsafe_target",
  });
  expect(localApi.request).not.toHaveBeenCalled();
});

it("cancels once when the caller gives up, and not at all when it gave up before", async () => {
  const localApi = localApiAnswering(new Promise(() => {}));
  const fetch = createLocalApiFetch(localApi, session);
  const caller = new AbortController();
  const pending = fetch(`${session.apiBase}/api/v1/x`, { signal: caller.signal });
  await vi.waitFor(() => expect(localApi.request).toHaveBeenCalled());
  caller.abort("gone");
  await expect(pending).rejects.toBe("gone");
  expect(localApi.cancel).toHaveBeenCalledExactlyOnceWith(localApi.request.mock.calls[0]?.[0].id);

  await expect(fetch(`${session.apiBase}/api/v1/x`, { signal: caller.signal })).rejects.toBe("gone");
  expect(localApi.request).toHaveBeenCalledTimes(1);
});

it("sends files whose names and types the shell would refuse", () => {
  const form = new FormData();
  form.append("file", new File(["a"], 'Q1 "final"\\2.mp3', { type: "audio/mpeg; codecs=mp3" }));
  form.append("file", new File(["b"], `${"会".repeat(300)}.m4a`));
  form.append("title", "定例");
  const body = encodeLocalApiBody(form, null);
  expect(body).toEqual({
    kind: "form",
    parts: [
      { name: "file", filename: "Q1 _final__2.mp3", type: "audio/mpeg", file: form.get("file") },
      { name: "file", filename: `${"会".repeat(251)}.m4a`, type: "", file: form.getAll("file")[1] },
      { name: "title", value: "定例" },
    ],
  });
});

it("sends exactly the bytes that a view shows", () => {
  const view = new Uint8Array([1, 2, 3, 4]).subarray(1, 3);
  const body = encodeLocalApiBody(view, "application/octet-stream");
  expect(body).toEqual({ kind: "binary", bytes: new Uint8Array([2, 3]) });
});
