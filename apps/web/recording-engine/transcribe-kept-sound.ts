import type { ApiClient } from "@rurove/api-client/create-client";
import type { KeptSound } from "../kept-here/kept-database";
import { writeKept } from "../kept-here/write-kept";
import { BACKFILL_MS } from "./backfill/create-backfill";
import { platformSound } from "./capture/sound-access";
import { takeUpKept } from "./control/take-up-kept";
import { createEngine } from "./engine";
import type { RecordingHandlers } from "./live-recording";
import { keptRecognition } from "./safekeeping/kept-recognition";
import { withinTime } from "./session/within-time";

const STOPPING_MS = 3000;

const NOBODY: RecordingHandlers = {
  onInterim() {},
  onFinal() {},
  onLevel() {},
  onStatus() {},
  onError() {},
};

/** Those that are at work, with their meetings; each answers once the recorder is free again. */
const running = new Map<() => Promise<void>, string>();

/** The service then takes this computer for somebody who records the meeting. Whoever does gets the recorder at once. */
export const isTranscribing = (sessionId: string): boolean => [...running.values()].includes(sessionId);

let undisturbed = new AbortController();
/** Aborted when somebody wants to record here: whoever has more to transcribe then leaves that for later. */
export const untilSomebodyRecords = (): AbortSignal => undisturbed.signal;

/** Before somebody records here: the service lets a member record one meeting at a time, and it would hear this one twice. */
export async function stopTranscribing(): Promise<void> {
  undisturbed.abort();
  undisturbed = new AbortController();
  await Promise.all([...running.keys()].map((stop) => stop()));
}

/**
 * Gives the last sound of a lost page its words, although nobody goes on with the meeting. To the service it stays
 * interrupted, so that the member can do that at any time. Answers whether nothing waits any more, and fails where
 * nobody can say; `canAsk` false only looks.
 */
export async function transcribeKeptSound(
  client: ApiClient,
  sound: KeptSound,
  canAsk: boolean,
): Promise<boolean> {
  const { sessionId, idempotencyKey: recorderId } = sound;
  const choices = { sourceLanguage: null, ...keptRecognition(sound) };
  const options = {
    sessionId,
    recorderId,
    owner: sound,
    mode: "mic-only",
    saveAudio: false,
    ...choices,
  } as const;
  const engine = createEngine(client, options, NOBODY, platformSound, {
    connectionLost() {},
    interrupted() {},
    soundHeard() {},
    translationRefused() {},
  });
  const { backfill, enough, lease, phase, segments, words } = engine;
  phase.enter("interrupted");
  const timer = setInterval(backfill.pump, BACKFILL_MS);
  const done = transcribe();
  const stop = async () => {
    enough.abort();
    backfill.cancelAll();
    // Whoever wants to record isn't kept waiting for a service that doesn't answer.
    await withinTime(() => done, STOPPING_MS, "capture_stopped").catch(() => {});
  };
  running.set(stop, sessionId);
  return done;

  async function transcribe(): Promise<boolean> {
    try {
      await takeUpKept(engine);
      // Words that were put off meanwhile aren't missing.
      enough.signal.throwIfAborted();
      if (!canAsk) return backfill.isEmpty;
      if (!backfill.isEmpty) {
        // The service takes this for a recording of its member's: who waits for better times lets others record.
        await backfill.drain(() => false);
        // Whoever has stopped it goes on with what is not saved yet.
        if (!enough.signal.aborted) await segments.saveAll();
      }
      // The service would believe for another half a minute that the lost page records, and keep its member waiting.
      await lease.leave();
      enough.signal.throwIfAborted();
      if (!backfill.isEmpty) return false;
      return await writeKept((stores) => [stores.objectStore("sound").put({ ...sound, hasWords: true })]);
    } finally {
      clearInterval(timer);
      backfill.cancelAll();
      words.stopSharing();
      segments.stopTimer();
      segments.close();
      running.delete(stop);
    }
  }
}
