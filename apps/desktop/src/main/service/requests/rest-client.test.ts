import { readdirSync } from "node:fs";
import { fileURLToPath } from "node:url";
import type { ApiClient } from "@rurove/api-client/create-client";
import { searchAll } from "@rurove/api-client/resources/search";
import { uploadMeetingAudio } from "@rurove/api-client/resources/sessions";
import { isAnnouncedRequest, type LocalApi, type LocalApiRequest } from "@rurove/desktop-contract/local-api";
import { createLocalApiClient } from "@rurove/web/service/create-local-api-client.ts";
import { expect, test } from "vitest";
import { announceRequest } from "../../../preload/send-request";
import { validateLocalRequest } from "./validate-request";

/** Every request that the pages can make must pass the shell, and those that only the shell makes must not. */

const ID = "0d000000-0000-4000-8000-000000000001";

const sent: LocalApiRequest[] = [];
const localApi = {
  async request(input: LocalApiRequest) {
    sent.push(input);
    return { ok: true, value: { status: 200, headers: [], body: null } };
  },
} as unknown as LocalApi;
const client = createLocalApiClient(localApi, { apiBase: "https://service.example", epoch: "boot.1" });

const admit = (request: LocalApiRequest | undefined) => {
  if (!request) return null;
  const { announced } = announceRequest(request);
  return isAnnouncedRequest(announced) ? validateLocalRequest(announced) : null;
};

const requestOf = async (call: (client: ApiClient) => unknown) => {
  sent.length = 0;
  try {
    await call(client);
  } catch {
    // The empty answer is not what every operation hopes for.
  }
  return sent[0];
};

const form = (file: File) => {
  const data = new FormData();
  data.append("file", file);
  return data;
};
const FILE = new File(["a"], "a.txt", { type: "text/plain" });

/** Everywhere else an id will do: the shell reads no bodies. */
const ARGUMENTS: Readonly<Record<string, unknown[]>> = {
  draftTemplateFromNotes: [{ owner: "me", file: FILE, expectedRevision: "a", requestId: ID }],
  importMeetingTranscript: [form(FILE)],
  putAudioPart: [ID, 1, { bytes: new Uint8Array(8), sha256: "a".repeat(64), startMs: 0, epoch: 1 }],
  setAssistantSuggestionLayout: ["live", []],
  submitFeedback: [{ body: "a", screenshots: [FILE] }],
  uploadMeetingAudio: [form(FILE)],
};

const WITHOUT_REQUEST = [
  "botLiveStreamUrl",
  "feedbackFieldsNeedingComment",
  "minutesFeedbackProblem",
  "savedItemConflict",
];
const REFUSED = /^(?:login|selectOrg|logout)$|DesktopAuthFlow$|Shared|Guest|ShareGate/;

const resources = new URL("../../../../../../packages/api-client/src/resources/", import.meta.url);
const modules = readdirSync(resources).filter((name) => !name.endsWith(".test.ts"));
const operations = (
  await Promise.all(modules.map((name) => import(fileURLToPath(new URL(name, resources)))))
).flatMap((module) => Object.entries(module).filter(([, member]) => typeof member === "function")) as [
  name: string,
  operation: (client: ApiClient, ...args: unknown[]) => unknown,
][];

test.each(operations)("%s", async (name, operation) => {
  const request = await requestOf((api) => operation(api, ...(ARGUMENTS[name] ?? [ID, ID, ID, ID])));
  expect(request === undefined).toBe(WITHOUT_REQUEST.includes(name));
  if (request) expect(admit(request) !== null).toBe(!REFUSED.test(name));
});

test("a search may hold any character", async () => {
  const q = `O'Brien (株) "50%" & a+b?#/\\~*!;=@`;
  const request = await requestOf((api) => searchAll(api, { q }));
  const passed = admit(request);
  expect(new URL(passed?.path ?? "", "https://service.example").searchParams.get("q")).toBe(q);
});

test("a file may have any name and type", async () => {
  const file = new File(["a"], `Q1 "final"\\${"長".repeat(300)}.mp3`, { type: 'audio/MPEG; codecs="a"' });
  const request = await requestOf((api) => uploadMeetingAudio(api, form(file)));
  expect(admit(request)?.body).toMatchObject({
    parts: [{ filename: expect.stringMatching(/^Q1 .final.*\.mp3$/), type: "audio/mpeg" }],
  });
});
