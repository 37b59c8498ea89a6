import { type ApiClient, createApiClient } from "@rurove/api-client/create-client";
import { getMinutesReview } from "@rurove/api-client/resources/minutes";
import { createSession } from "@rurove/api-client/resources/sessions";
import { EXAMPLE_PASSWORD } from "@rurove/local-service/example/accounts";
import { FOLDERS } from "@rurove/local-service/example/folders";
import { useLocalService as localService } from "@rurove/local-service/testing";
import { IDBFactory } from "fake-indexeddb";
import "fake-indexeddb/auto";
import { afterAll, afterEach, vi } from "vitest";
import { WebSocket } from "ws";
import { type KeptOwner, openKeptDatabase } from "../../kept-here/kept-database";
import type { AudioPersistenceStatus } from "../audio-upload/audio-persistence-status";
import type {
  LifecycleState,
  LiveFinal,
  LiveRecordingOptions,
  RecordingController,
  RecordingHandlers,
} from "../live-recording";
import { startLiveRecording } from "../start-live-recording";
import { openSpokenSound, TONES } from "./spoken-sound";

// What the engine needs of a page
vi.stubGlobal("window", new EventTarget());
vi.stubGlobal("WebSocket", WebSocket);
const texts = new Map<string, string>();
vi.stubGlobal("localStorage", {
  getItem: (key: string) => texts.get(key) ?? null,
  setItem: (key: string, text: string) => texts.set(key, text),
  removeItem: (key: string) => texts.delete(key),
});
// And a disk of its own: killed pages leave much there, which the next file of this process would find.
vi.stubGlobal("indexedDB", new IDBFactory());

const linesOf = async (client: ApiClient, sessionId: string): Promise<number[]> =>
  (await getMinutesReview(client, sessionId)).transcript.map(({ text_ja }) =>
    Number(text_ja.match(/\d+/)?.[0]),
  );

export const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
/** The numbers of the first sentences. */
export const upTo = (count: number) => Array.from({ length: count }, (_, index) => index);

/** Who signs in here. */
export const MISAKI: KeptOwner = { userId: "misaki", orgId: "komorebi" };

/** Of what a page has put aside for a service that it could not reach. */
export const keptNothing = async () => {
  const database = await openKeptDatabase();
  return (await database.count("sentences")) + (await database.count("sound")) === 0;
};

async function signedInClient(
  origin: string,
  isGone = () => false,
  createClient = createApiClient,
): Promise<ApiClient> {
  const login = await fetch(`${origin}/api/v1/auth/login`, {
    method: "POST",
    body: JSON.stringify({ email: "misaki.sato@komorebi.example", password: EXAMPLE_PASSWORD }),
  });
  const cookie = login.headers.get("set-cookie")?.split(";")[0] ?? "";
  return createClient({
    baseUrl: origin,
    fetch(url, init) {
      if (isGone()) return new Promise(() => {});
      return fetch(url, { ...init, headers: { ...(init.headers as object), cookie } });
    },
  });
}

/** Every write to this computer's disk takes so long. Answers with the way back. */
export function slowDisk(ms: number): () => void {
  type Transaction = IDBTransaction & { _start(): void; _started: boolean };
  const transactions = IDBTransaction.prototype as Transaction;
  const start = transactions._start;
  const begun = new WeakSet<Transaction>();
  transactions._start = function () {
    if (this.mode !== "readwrite" || begun.has(this)) return start.call(this);
    begun.add(this);
    this._started = true;
    setTimeout(() => start.call(this), ms);
  };
  return () => {
    transactions._start = start;
  };
}

/** This computer's disk takes nothing more. Answers with the way back. */
export function fullDisk(): () => void {
  const put = vi.spyOn(IDBObjectStore.prototype, "put").mockImplementation(() => {
    throw new DOMException("There is no room.", "QuotaExceededError");
  });
  return () => put.mockRestore();
}

/** As the service takes it only while no other meeting of the member is being recorded. */
export const beginMeeting = (client: ApiClient, recorderId: string) =>
  createSession(client, {
    recorder_id: recorderId,
    project_id: FOLDERS.private,
    title: "Bench",
    title_auto: false,
    context: null,
    linked_session_id: null,
    stt_language: "ja",
  });

/** The engine with the local service behind it and a script in place of people: no page, no sound card. */
export function openRecordingBench() {
  const service = localService();
  const opened: RecordingController[] = [];
  const killed: RecordingController[] = [];
  afterEach(() => {
    for (const recording of opened.splice(0)) recording.abort();
  });
  // They still wait for a network, and the page that they look for it in goes with this file.
  afterAll(() => {
    for (const recording of killed) recording.abort();
  });

  return {
    control: service.control,
    /** The client of another page of the same member. */
    signIn: () => signedInClient(service.origin()),
    /** The numbers of the sentences that the service has, in the order of the transcript. */
    stored: async (sessionId: string) => linesOf(await signedInClient(service.origin()), sessionId),
    /** Another page knows nothing of what this one was doing. */
    async deliverFromNewPage(owner: KeptOwner) {
      vi.resetModules();
      const { deliverKeptRecordings } = await import("../deliver-kept-recordings");
      const { createApiClient: createClient } = await import("@rurove/api-client/create-client");
      return deliverKeptRecordings(await signedInClient(service.origin(), undefined, createClient), owner);
    },
    /** The recordings of a meeting's sound that are finished, sample by sample. */
    async savedSound(sessionId: string): Promise<Buffer[]> {
      const heard = `/_control/heard/${sessionId}`;
      const { body } = await service.anonymous("GET", heard);
      const finished: { id: string }[] = body.recordings.filter(
        ({ state }: { state: string }) => state === "finalizing" || state === "ready",
      );
      const answers = finished.map(({ id }) => fetch(new URL(`${heard}/${id}`, service.origin())));
      const sounds = (await Promise.all(answers)).map((answer) => answer.arrayBuffer());
      return (await Promise.all(sounds)).map((sound) => Buffer.from(sound));
    },
    endFaults: () => service.anonymous("DELETE", "/_control/fault"),
    /** `early`: sentences that are said while the service takes its time to answer. */
    async start(options: Partial<LiveRecordingOptions> = {}, early = 0, sound = openSpokenSound()) {
      if (!options.sessionId) await service.control("reset");
      const script = upTo(TONES).map((index) => ({ text: `発言${index}。`, speaker: "1" }));
      await service.control("speech", { tones: true, script });
      let isKilled = false;
      const client = await signedInClient(service.origin(), () => isKilled);
      const recorderId = crypto.randomUUID();
      const { sessionId = (await beginMeeting(client, recorderId)).id } = options;

      const finals: LiveFinal[] = [];
      const events: string[] = [];
      const audio: AudioPersistenceStatus[] = [];
      const unsaved: number[] = [];
      const handlers: RecordingHandlers = {
        onInterim() {},
        onFinal: (final) => finals.push(final),
        onLevel() {},
        onStatus() {},
        onError: (code) => events.push(code),
        onLifecycle: (state) => events.push(state),
        onIncomplete: () => events.push("incomplete"),
        onPersistence: ({ pending }) => unsaved.push(pending),
        onAudioPersistence: (status) => audio.push(status),
        onHeldAudio: (state) => events.push(`held ${state}`),
        onUnkept: (isUnkept) => events.push(isUnkept ? "unkept" : "kept"),
        onMicUnavailable: (code) => events.push(code),
        onTranslationRevoked: () => events.push("translation revoked"),
      };

      if (early) await service.control("fault", { path: "sessions/*/recording", times: 1, delay_ms: 1500 });
      const starting = startLiveRecording(
        client,
        {
          sessionId,
          recorderId,
          mode: "mic-only",
          sourceLanguage: "ja",
          saveAudio: false,
          preparedCapture: sound.openCapture(),
          ...options,
        },
        handlers,
        sound.access,
      );
      if (early) {
        await vi.waitUntil(() => sound.tap.listener);
        await sound.say(0, early - 1);
      }
      const recording = await starting;
      opened.push(recording);

      return {
        recording,
        sessionId,
        finals,
        events,
        /** How many sentences waited for the service, from one moment to the next. */
        unsaved,
        /** What was told of the sound's saving. */
        audio,
        sources: sound.sources,
        say: sound.say,
        begin: sound.begin,
        hurry: sound.hurry,
        heard: sound.heard,
        /** The page is gone from one moment to the next, and nothing it still does arrives. */
        kill() {
          sound.tap.listener = null;
          killed.push(...opened.splice(opened.indexOf(recording), 1));
          isKilled = true;
        },
        until: (state: LifecycleState) => vi.waitUntil(() => recording.lifecycle === state),
        stored: () => linesOf(client, sessionId),
      };
    },
  };
}
