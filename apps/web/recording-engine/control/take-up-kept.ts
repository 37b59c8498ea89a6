import { getMinutesReview } from "@rurove/api-client/resources/minutes";
import type { Engine } from "../engine";
import { SLIP_MS } from "../pcm/sent-pcm-clock";
import { findKeptSound } from "../safekeeping/find-kept-sound";
import type { StoredSound } from "../safekeeping/read-kept-sound";
import { patiently } from "../session/patiently";

/**
 * Goes on after what earlier pages of this computer have kept of the meeting. Where one was killed before it had the
 * words of its last sound, they come now, beside what is being said.
 */
export async function takeUpKept(engine: Engine): Promise<void> {
  const { backfill, client, owner, phase, segments, session, sessionId } = engine;
  const sentences = await segments.restore();
  const sounds = owner ? await findKeptSound(sessionId, owner) : [];
  engine.earlier.isHere = sounds.length > 0;
  const last = sounds.toSorted((one, other) => one.endMs - other.endMs).at(-1);
  engine.earlier.clock = last?.clock;
  session.continueFrom(Math.max(lastEndMs(sentences), last?.endMs ?? 0));
  if (sounds.length === 0) return;

  const { transcript } = await patiently(phase.signal, () => getMinutesReview(client, sessionId));
  for (const { read, waitingUntil, endMs } of sounds.filter(({ hasWords }) => !hasWords)) {
    let readUntilMs = 0;
    for (const untilMs of [...waitingUntil, endMs]) {
      // What was said later is no sign that this was understood.
      const known = [...transcript, ...sentences].filter(
        ({ t_start_ms }) => (t_start_ms ?? 0) < untilMs - SLIP_MS,
      );
      const startMs = Math.max(readUntilMs, lastEndMs(known));
      if (await holdsAnything(read(startMs, untilMs))) backfill.addStored({ startMs, endMs: untilMs, read });
      readUntilMs = untilMs;
    }
  }
}

const lastEndMs = (sentences: readonly { t_end_ms: number | null }[]): number =>
  Math.max(0, ...sentences.map(({ t_end_ms }) => t_end_ms ?? 0));

async function holdsAnything(pages: ReturnType<StoredSound["read"]>): Promise<boolean> {
  const { done } = await pages.next();
  await pages.return(null);
  return !done;
}
