import { isAnnouncedRequest } from "@rurove/desktop-contract/local-api";
import { expect, test } from "vitest";
import { validateLocalRequest } from "./validate-request";

/** Every record passes the channel's own test first. */
const admit = (wire: unknown) => (isAnnouncedRequest(wire) ? validateLocalRequest(wire) : null);

const request = (method: string, path: string, rest: object = {}) => ({
  version: 1,
  id: "request-1",
  epoch: "boot.1",
  method,
  path: `/api/v1/${path}`,
  headers: {},
  body: null,
  ...rest,
});
const json = (text = "{}") => ({ body: { kind: "json", text } });
const binary = (length: number) => ({ body: { kind: "binary", bytes: new Uint8Array(length) } });
const form = (...parts: object[]) => ({ body: { kind: "form", parts } });
const file = (rest: object = {}) => ({
  name: "file",
  filename: "a.mp3",
  type: "",
  size: 1,
  ...rest,
});

const AUDIO = {
  "X-Audio-Sha256": "a".repeat(64),
  "x-audio-start-ms": "0",
  "x-audio-epoch": "1",
};
const part = (headers: object, length = 1) =>
  request("PUT", "audio-recordings/a/parts/1", { headers, ...binary(length) });
const upload = (...parts: object[]) => request("POST", "sessions/upload-audio", form(...parts));
const field = (length: number) => ({ name: "title", value: "長".repeat(length) });

test.each([
  request("GET", "auth/me"),
  request("GET", "search?q=a%20b&limit=30"),
  request("GET", "sessions/a.b"),
  request("GET", "sessions/abc/assistant"),
  request("PATCH", "me/recording-preference"),
  request("PATCH", "me/recording-preference", json()),
  part(AUDIO, 1024 * 1024),
  upload(file(), field(21_845)),
])("admits %o", (wire) => {
  expect(admit(wire)).not.toBeNull();
});

test.each([
  ["another version", request("GET", "auth/me", { version: 2 })],
  ["an unknown member", request("GET", "auth/me", { extra: 0 })],
  ["a method in small letters", request("get", "auth/me")],
  ["a short id", request("GET", "auth/me", { id: "short-1" })],
  ["a path that leads up", request("GET", "sessions/../auth/login")],
  ["an escaped path that leads up", request("GET", "sessions/%2e%2e/x")],
  ["an escaped slash", request("GET", "sessions/a%2Fb")],
  ["a doubled slash", request("GET", "/sessions")],
  ["a slash at the end", request("GET", "sessions/")],
  ["a fragment", request("GET", "search?q=a#b")],
  ["a second question", request("GET", "search?q=a?b")],
  ["a quote in the query", request("GET", "search?q=it's")],
  ["another part of the service", request("GET", "redado-admin/organizations")],
  ["the shell's own sign-in", request("POST", "auth/login", json())],
  ["a path below an admitted one", request("GET", "auth/me/extra")],
  ["what only the meetings' row would admit", request("PUT", "sessions/a/assistant/questions", json())],
  ["the assistant in disguise", request("POST", "sessions/a/%61ssistant/questions", json())],
  ["a live stream", request("GET", "sessions/bots/a/%4Cive")],
  ["a body that the deciding row refuses", request("POST", "sessions/upload-audio", json())],
  ["a body where none belongs", request("GET", "me/recording-preference", json())],
  ["a body that is not what it says", request("POST", "sessions", json("{"))],
  ["a header that nobody asked for", request("GET", "auth/me", { headers: { accept: "a" } })],
  ["a missing header", part({ "x-audio-epoch": "1" })],
  ["a malformed header", part({ ...AUDIO, "x-audio-epoch": "1\r\nx: y" })],
  ["a header given twice", part({ ...AUDIO, "X-AUDIO-EPOCH": "1" })],
  ["too many bytes", part(AUDIO, 1024 * 1024 + 1)],
  ["an empty form", upload()],
  ["more than a service takes", upload(file({ size: 101 * 1024 * 1024 }), field(1))],
  ["too many parts", upload(...Array.from({ length: 17 }, () => field(1)))],
  ["a long field", upload(field(21_846))],
  ["a quote in a file's name", upload(file({ filename: 'a".mp3' }))],
  ["a line break in a file's name", upload(file({ filename: "a\r\nb" }))],
  ["a media type with parameters", upload(file({ type: "text/plain; charset=utf-8" }))],
])("refuses %s", (_, wire) => {
  expect(admit(wire)).toBeNull();
});
