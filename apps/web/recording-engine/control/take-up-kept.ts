import { getMinutesReview } from "@rurove/api-client/resources/minutes";
import type { NewTranscriptSegment } from "@rurove/api-client/resources/transcript";
import { findUnkeptSince } from "../../kept-here/unkept-since";
import type { Engine } from "../engine";
import { SLIP_MS } from "../pcm/sent-pcm-clock";
import { findKeptSound } from "../safekeeping/find-kept-sound";
import type { StoredSound } from "../safekeeping/read-kept-sound";
import { patiently } from "../session/patiently";

/** The last words may come a moment after the last sound that a killed page had written. */
const UNWRITTEN_MS = 3000;

/**
 * Goes on after what earlier pages of this computer have kept of the meeting. Where one was killed before it had the
 * words of its last sound, they come now, beside what is being said.
 */
export async function takeUpKept(engine: Engine): Promise<void> {
  const { backfill, client, owner, phase, segments, session, sessionId } = engine;
  const sentences = await segments.restore();
  const sounds = owner ? await findKeptSound(sessionId, owner) : [];
  const last = sounds.toSorted((one, other) => one.endMs - other.endMs).at(-1);
  engine.earlier.clock = last?.clock;
  session.continueFrom(Math.max(lastEndMs(sentences), last?.endMs ?? 0));
  if (!last) return;

  const { transcript } = await patiently(phase.signal, () => getMinutesReview(client, sessionId));
  // A disk that had taken nothing more for a while has left a beginning, from which nobody knows what followed.
  engine.earlier.isHere =
    (await findUnkeptSince(client, sessionId)) === null && last.endMs + UNWRITTEN_MS >= lastEndMs(transcript);
  for (const { read, waitingUntil, endMs } of sounds.filter(({ hasWords }) => !hasWords)) {
    let readUntilMs = 0;
    for (const untilMs of [...waitingUntil, endMs]) {
      // What was said later is no sign that this was understood.
      const known = [...transcript, ...sentences].filter(
        ({ t_start_ms, t_end_ms }) => (t_start_ms ?? t_end_ms ?? 0) < untilMs - SLIP_MS,
      );
      const startMs = Math.max(readUntilMs, lastEndMs(known));
      if (await holdsAnything(read(startMs, untilMs))) backfill.addStored({ startMs, endMs: untilMs, read });
      readUntilMs = untilMs;
    }
  }
}

const lastEndMs = (sentences: readonly Pick<NewTranscriptSegment, "t_start_ms" | "t_end_ms">[]): number =>
  Math.max(0, ...sentences.map(({ t_start_ms, t_end_ms }) => t_end_ms ?? t_start_ms ?? 0));

async function holdsAnything(pages: ReturnType<StoredSound["read"]>): Promise<boolean> {
  const { done } = await pages.next();
  await pages.return(null);
  return !done;
}
