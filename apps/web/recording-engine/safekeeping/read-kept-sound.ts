import type { KeptSlice } from "../../kept-here/kept-database";
import { readRow } from "../../kept-here/read-kept";
import { holdsSound } from "../pcm/holds-sound";
import {
  BYTES_PER_MS,
  BYTES_PER_SAMPLE,
  type PcmBytes,
  type PcmFrame,
  SAMPLES_PER_MS,
} from "../pcm/pcm-frame";
import { readPart, type SoundPlace } from "./sound-journal";

const SECOND_BYTES = 1000 * BYTES_PER_MS;
/** Longer than what is being said comes: who waits for its words wants them soon. */
const FRAME_BYTES = 200 * BYTES_PER_MS;

/** A stretch of a meeting's sound on this computer's disk. */
export interface StoredSound {
  startMs: number;
  endMs: number;
  /** Some seconds at a time; null stands for some that can't be read. */
  read(fromMs: number, untilMs: number): AsyncGenerator<PcmFrame[] | null>;
}

interface Piece {
  pcm: PcmBytes;
  startMs: number;
}

/**
 * What this computer has of a recording between two times of the meeting, part by part; null where it has a hole.
 * Without its silence, which would only cost the member's minutes.
 */
export async function* readKeptSound(
  sound: SoundPlace,
  fromMs: number,
  untilMs: number,
): AsyncGenerator<PcmFrame[] | null> {
  const last = await findSlice(sound, 0, "prev");
  if (!last) {
    yield null;
    return;
  }
  /** Words may begin just before their second … */
  let silentBefore: Piece | null = null;
  /** … and end just after it. */
  let wasLoud = false;
  for (let sequence = await findPart(sound, fromMs, last); sequence <= last.sequence; sequence += 1) {
    const part = await readPart(sound, sequence);
    if (part && part.startMs >= untilMs) return;
    const pieces: Piece[] = [];
    for (const second of part ? cut(between(part, fromMs, untilMs), SECOND_BYTES) : []) {
      const isLoud = holdsSound(second.pcm);
      if (isLoud && silentBefore) pieces.push(silentBefore);
      if (isLoud || wasLoud) pieces.push(second);
      silentBefore = isLoud || wasLoud ? null : second;
      wasLoud = isLoud;
    }
    const frames = pieces.flatMap((piece) => cut(piece, FRAME_BYTES));
    if (!part) yield null;
    else if (frames.length > 0)
      yield frames.map((frame) => ({ ...frame, samples: frame.pcm.length / BYTES_PER_SAMPLE }));
  }
}

/** The part that holds the given time, or the first after it. */
async function findPart(sound: SoundPlace, ms: number, last: KeptSlice): Promise<number> {
  let from = 0;
  let to = last.sequence;
  while (from < to) {
    const middle = Math.ceil((from + to) / 2);
    const slice = await findSlice(sound, middle);
    if (slice && slice.startMs <= ms) from = middle;
    else to = middle - 1;
  }
  return from;
}

/** Of the slices from this part on the first one, or the last. */
const findSlice = (
  { sessionId, recordingId }: SoundPlace,
  sequence: number,
  direction: "next" | "prev" = "next",
): Promise<KeptSlice | undefined> =>
  readRow(
    "slices",
    IDBKeyRange.bound([sessionId, recordingId, sequence], [sessionId, recordingId, []]),
    direction,
  );

function between({ pcm, startMs }: Piece, fromMs: number, untilMs: number): Piece {
  const byteAt = (ms: number) => Math.max(0, Math.floor((ms - startMs) * SAMPLES_PER_MS) * BYTES_PER_SAMPLE);
  const from = byteAt(fromMs);
  return { pcm: pcm.subarray(from, byteAt(untilMs)), startMs: startMs + from / BYTES_PER_MS };
}

function cut({ pcm, startMs }: Piece, bytes: number): Piece[] {
  const pieces: Piece[] = [];
  for (let at = 0; at < pcm.length; at += bytes)
    pieces.push({ pcm: pcm.subarray(at, at + bytes), startMs: startMs + at / BYTES_PER_MS });
  return pieces;
}
