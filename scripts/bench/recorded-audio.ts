import { createHash, randomBytes, randomUUID } from "node:crypto";
import { setTimeout as sleep } from "node:timers/promises";
import { createApiClient } from "@rurove/api-client/create-client";
import {
  createAudioRecording,
  finalizeAudioRecording,
  listAudioRecordings,
  putAudioPart,
} from "@rurove/api-client/resources/audio-recordings";
import type { LocalApi } from "@rurove/desktop-contract/local-api";
import type { Page } from "playwright-core";
import { exampleId } from "../../apps/local-service/src/store/ids";
import { measureMemory } from "./memory";
import { signedInFetch } from "./signed-in-fetch";

const HOURS = 2;
const PART_MS = 10_000;
const PART_BYTES = 320_000;
const PARTS = (HOURS * 3_600_000) / PART_MS;
const SEEKS = 100;
const WARM_UP_ROUNDS = 2;
const SETTLE_MS = 2000;

/** Uploads noise as the recorder uploads a meeting; answers the recording's id once it can be played. */
const recordMeeting = async (service: string): Promise<string> => {
  const client = createApiClient({ baseUrl: service, fetch: await signedInFetch(service) });
  const meeting = exampleId("meeting", 1);
  const { id } = await createAudioRecording(client, meeting, { idempotency_key: randomUUID() });
  const bytes = randomBytes(PART_BYTES);
  const sha256 = createHash("sha256").update(bytes).digest("hex");
  for (let part = 0; part < PARTS; part += 1)
    await putAudioPart(client, id, part, { bytes, sha256, startMs: part * PART_MS, epoch: 1 });
  await finalizeAudioRecording(client, id, { part_count: PARTS, session_duration_ms: PARTS * PART_MS });
  for (;;) {
    const recordings = await listAudioRecordings(client, meeting);
    if (recordings.find((recording) => recording.id === id)?.state === "ready") return id;
    await sleep(100);
  }
};

/** Milliseconds until the recording plays, and then until it plays again after each of many jumps through it. */
const playAndSeek = (page: Page, recording: string) =>
  page.evaluate(
    async ([id, seeks]) => {
      const api = (window as unknown as { ruroveLocalApi: LocalApi }).ruroveLocalApi;
      const session = await api.getSession();
      if (!session.ok) throw new Error(session.code);
      const grant = await api.request({
        version: 1,
        id: crypto.randomUUID(),
        epoch: session.value.epoch,
        method: "POST",
        path: `/api/v1/audio-recordings/${id}/playback-grant`,
        headers: {},
        body: null,
      });
      if (!grant.ok) throw new Error(grant.code);

      const audio = new Audio();
      audio.muted = true;
      const times: number[] = [];
      for (let count = 0; count <= seeks; count += 1) {
        const began = performance.now();
        const playing = new Promise((resolve, reject) => {
          audio.addEventListener("playing", resolve, { once: true });
          audio.addEventListener("error", () => reject(new Error(audio.error?.message)), { once: true });
        });
        if (count === 0) audio.src = JSON.parse(new TextDecoder().decode(grant.value.body ?? undefined)).url;
        // Each jump lands far from the last one, where nothing has been read yet.
        else audio.currentTime = audio.duration * ((count * 0.618) % 1);
        if (audio.paused) await audio.play();
        await playing;
        times.push(performance.now() - began);
      }
      audio.removeAttribute("src");
      audio.load();
      return { start: times[0] ?? 0, seeks: times.slice(1) };
    },
    [recording, SEEKS] as const,
  );

/** Without what the page has only not cleared away yet. */
const settledMemory = async (page: Page, shell: number) => {
  await page.requestGC();
  await sleep(SETTLE_MS);
  return measureMemory(shell);
};

/** Playing a two-hour recording: how long one waits, and by how many MB shell and browser grow meanwhile. */
export const measureRecordedAudio = async (page: Page, service: string, shell: number) => {
  const recording = await recordMeeting(service);
  // First fill what the browser keeps of any media; only what comes on top would grow with the recording.
  for (let round = 0; round < WARM_UP_ROUNDS; round += 1) await playAndSeek(page, recording);
  const before = await settledMemory(page, shell);
  const { start, seeks } = await playAndSeek(page, recording);
  const after = await settledMemory(page, shell);
  const sorted = seeks.toSorted((a, b) => a - b);
  return {
    recording: (PARTS * PART_BYTES) / 1024 ** 2,
    start,
    seek: { median: sorted[SEEKS / 2] ?? 0, slowest: sorted.at(-1) ?? 0 },
    growth: { shell: after.shell - before.shell, pages: after.pages - before.pages },
  };
};
