import { createHash } from "node:crypto";
import { createApiClient } from "@rurove/api-client/create-client";
import "fake-indexeddb/auto";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { KeptOwner } from "../../kept-here/kept-database";
import { readKept } from "../../kept-here/read-kept";
import { createSoundJournal } from "../safekeeping/sound-journal";
import type { AudioPersistenceStatus } from "./audio-persistence-status";
import { createAudioRecordingUploader } from "./audio-recording-uploader";
import { openAudioRecording } from "./open-audio-recording";

interface StoredPart {
  sequence: number;
  startMs: number;
  epoch: number;
  bytes: number;
}

/** The service, as far as it keeps sound; `answers` replaces its next answers to a kind of request. */
let stored: StoredPart[];
let requests: string[];
let recordingState: string;
let answers: Record<string, (() => Response | Promise<Response>)[]>;
let statuses: AudioPersistenceStatus[];

const json = (body: unknown, status = 200) => new Response(JSON.stringify(body), { status });
const refusal = (status: number) => () => json({ error: { code: "refused" } }, status);
const offline = () => {
  throw new TypeError("Failed to fetch");
};

const answer = (kind: string, { headers, body }: RequestInit): Response => {
  const recording = { id: "r1", session_id: "s1", state: recordingState };
  switch (kind) {
    case "audio-recording-capability":
      return json({ can_record: true, reason: null, policy: { auto_save: true } });
    case "audio-recordings":
      return json(requests.at(-1)?.startsWith("GET") ? [{ id: "other" }, recording] : recording);
    case "finalize":
      recordingState = "finalizing";
      return json({ ...recording, state: recordingState });
    case "heartbeat":
    case "abort":
      return json({});
    default: {
      const bytes = body as Uint8Array;
      const sent = headers as Record<string, string>;
      const sha256 = createHash("sha256").update(bytes).digest("hex");
      if (sha256 !== sent["X-Audio-Sha256"]) return refusal(422)();
      stored.push({
        sequence: Number(kind),
        startMs: Number(sent["X-Audio-Start-Ms"]),
        epoch: Number(sent["X-Audio-Epoch"]),
        bytes: bytes.length,
      });
      return json({ sequence: Number(kind), stored_bytes: bytes.length, sha256 });
    }
  }
};

const client = createApiClient({
  baseUrl: "/api/v1",
  async fetch(url, init) {
    const kind = url.split("/").at(-1) as string;
    requests.push(`${init.method} ${kind}`);
    const instead = answers[/^\d+$/.test(kind) ? "part" : kind]?.shift();
    return instead ? instead() : answer(kind, init);
  },
});

const FRAME_MS = 256;
const openRecording = async (owner?: KeptOwner) => {
  const onStatus = (status: AudioPersistenceStatus) => statuses.push(status);
  const recording = await openAudioRecording(client, "s1", "key", onStatus);
  if (!recording) throw new Error("unavailable");
  const place = { recordingId: recording.id, idempotencyKey: "key", sessionId: "s1" };
  const journal = owner ? createSoundJournal(owner, place) : null;
  return createAudioRecordingUploader(client, recording, onStatus, journal);
};
type Uploader = Awaited<ReturnType<typeof openRecording>>;
const speak = (uploader: Uploader, fromMs: number, frames: number, epoch = 1) => {
  for (let frame = 0; frame < frames; frame += 1)
    uploader.append(new Uint8Array(FRAME_MS * 32), fromMs + frame * FRAME_MS, epoch);
};
const settle = async (ms = 0) => {
  await vi.advanceTimersByTimeAsync(ms);
  await new Promise((resolve) => setImmediate(resolve));
};

beforeEach(() => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "setInterval", "clearInterval", "Date"] });
  // The platform's own takes its time in another thread, which no test can wait for.
  vi.spyOn(crypto.subtle, "digest").mockImplementation(
    async (_, bytes) =>
      new Uint8Array(
        createHash("sha256")
          .update(bytes as Uint8Array)
          .digest(),
      ).buffer,
  );
  stored = [];
  requests = [];
  recordingState = "uploading";
  answers = {};
  statuses = [];
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test("sound is cut at ten seconds and wherever it doesn't join, and becomes one recording", async () => {
  const uploader = await openRecording();
  speak(uploader, 500.5, 40);
  speak(uploader, 500.5 + 40 * FRAME_MS, 1);
  speak(uploader, 60_000, 1);
  speak(uploader, 60_000 + FRAME_MS, 1, 2);
  await settle();
  expect(uploader.captureEndMs).toBe(60_512);
  const finished = uploader.finish(60_512);
  await settle();
  expect(stored).toEqual([
    { sequence: 0, startMs: 501, epoch: 1, bytes: 320_000 },
    { sequence: 1, startMs: 10_501, epoch: 1, bytes: 41 * FRAME_MS * 32 - 320_000 },
    { sequence: 2, startMs: 60_000, epoch: 1, bytes: FRAME_MS * 32 },
    { sequence: 3, startMs: 60_256, epoch: 2, bytes: FRAME_MS * 32 },
  ]);
  recordingState = "ready";
  await settle(3_000);
  expect(await finished).toMatchObject({ id: "r1", state: "ready" });
  expect(statuses.at(-1)).toEqual({ state: "saved", pendingBytes: 0, missingSamples: 0 });
});

test.each([
  ["a lost connection", offline, "recording"],
  ["a failing service", refusal(503), "recording"],
  ["a receipt for something else", () => json({ sequence: 0, stored_bytes: 1, sha256: "" }), "error"],
])("after %s the same part comes again, and only what may not pass is told", async (_, failure, state) => {
  answers = { part: [failure, failure] };
  const uploader = await openRecording();
  speak(uploader, 0, 1);
  uploader.boundary();
  await settle();
  expect(statuses.at(-1)).toMatchObject({ state, pendingBytes: FRAME_MS * 32 });
  await settle(2_000);
  await settle(2_000);
  expect(stored.map(({ sequence }) => sequence)).toEqual([0]);
  expect(statuses.at(-1)).toMatchObject({ state: "recording", pendingBytes: 0 });
});

test("six minutes wait for the connection; what comes after them is counted as missing", async () => {
  answers = { part: Array(1_000).fill(offline) };
  const uploader = await openRecording();
  speak(uploader, 0, 1_420);
  await settle();
  const held = Math.floor(360_000 / FRAME_MS);
  expect(statuses.at(-1)).toMatchObject({
    pendingBytes: held * FRAME_MS * 32,
    missingSamples: (1_420 - held) * FRAME_MS * 16,
  });
  answers = {};
  await settle(2_000);
  await settle();
  await settle();
  speak(uploader, 1_420 * FRAME_MS, 1);
  await settle();
  expect(stored.reduce((sum, { bytes }) => sum + bytes, 0)).toBe(held * FRAME_MS * 32);
});

test("at the end, lost requests and lost answers are made up for", async () => {
  const uploader = await openRecording();
  speak(uploader, 0, 1);
  const heardAndLost = () => {
    recordingState = "ready";
    return offline();
  };
  answers = {
    part: [offline, refusal(503)],
    "audio-recordings": [offline],
    finalize: [offline, heardAndLost],
  };
  const finished = uploader.finish(256);
  for (let tries = 0; tries < 5; tries += 1) await settle(8_000);
  expect(await finished).toMatchObject({ state: "ready" });
  expect([stored.length, requests.filter((request) => /finalize/.test(request)).length]).toEqual([1, 2]);
});

test("a finish that failed can be repeated, for the same duration", async () => {
  const uploader = await openRecording();
  speak(uploader, 0, 1);
  answers = { part: [refusal(422)] };
  await expect(uploader.finish(256)).rejects.toThrow();
  expect(statuses.at(-1)).toMatchObject({ state: "error", delivery: { remaining: 8_192, committed: false } });
  await expect(uploader.finish(300)).rejects.toThrow("invalid_audio_duration");
  recordingState = "ready";
  expect(await uploader.finish(256)).toMatchObject({ state: "ready" });
});

test("sound that was refused for a while is sent when it is allowed again", async () => {
  answers = { part: [refusal(403), refusal(404)], heartbeat: [refusal(403)] };
  const uploader = await openRecording();
  speak(uploader, 0, 40);
  await settle(60_000);
  expect(statuses.at(-1)).toMatchObject({ state: "error" });
  speak(uploader, 40 * FRAME_MS, 40);
  await settle(120_000);
  recordingState = "ready";
  await uploader.finish(80 * FRAME_MS);
  expect(stored.reduce((sum, { bytes }) => sum + bytes, 0)).toBe(80 * FRAME_MS * 32);
});

test("a part that takes its time holds up no other, and a minute's delay is told until it is made up for", async () => {
  let answerFirst = () => {};
  answers = { part: [() => new Promise((resolve) => (answerFirst = () => resolve(refusal(503)())))] };
  const uploader = await openRecording();
  speak(uploader, 0, 200);
  await settle();
  expect(stored.map(({ sequence }) => sequence)).toEqual([1, 2, 3, 4]);
  answers = { part: Array(9).fill(offline) };
  speak(uploader, 200 * FRAME_MS, 200);
  await settle();
  expect(statuses.at(-1)).toMatchObject({ isLate: true });
  answers = {};
  answerFirst();
  await settle(2_000);
  await settle();
  expect(statuses.at(-1)).not.toHaveProperty("isLate");
});

test("what the memory has no room for comes from the disk, and nothing is missing", async () => {
  answers = { part: Array(1_000).fill(offline) };
  const uploader = await openRecording({ userId: "misaki", orgId: "komorebi" });
  const frames = 4_000;
  for (let frame = 0; frame < frames; frame += 40) {
    speak(uploader, frame * FRAME_MS, 40);
    // Until the disk has it
    await readKept(async () => {});
  }
  expect(statuses.at(-1)).toMatchObject({ missingSamples: 0 });
  answers = {};
  recordingState = "ready";
  await uploader.finish(frames * FRAME_MS);
  expect(stored.reduce((sum, { bytes }) => sum + bytes, 0)).toBe(frames * FRAME_MS * 32);
});

test("a recording without sound is no recording", async () => {
  const uploader = await openRecording();
  await expect(uploader.finish(0)).rejects.toThrow("audio_capture_empty");
});

test("giving up deletes the recording, unless the service is already making it", async () => {
  const first = await openRecording();
  first.abort();
  expect(requests).toContain("POST abort");
  requests = [];
  const second = await openRecording();
  speak(second, 0, 1);
  const finished = second.finish(256).catch((error) => error.message);
  await settle();
  second.abort();
  await settle(3_000);
  expect(await finished).toBe("audio_upload_abandoned");
  expect(requests).not.toContain("POST abort");
});

test.each([
  ["recording_unavailable", true, "recording_unavailable"],
  ["recording_unavailable", false, "disabled"],
  [null, true, "disabled"],
])("no recording for reason %s with saving on: %s", async (reason, auto_save, told) => {
  answers = {
    "audio-recording-capability": [() => json({ can_record: false, reason, policy: { auto_save } })],
  };
  await expect(openRecording()).rejects.toThrow("unavailable");
  expect(statuses).toEqual([{ state: "unavailable", reason: told, pendingBytes: 0, missingSamples: 0 }]);
  expect(requests).toHaveLength(1);
});
