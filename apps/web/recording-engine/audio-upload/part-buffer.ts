import { AUDIO_PART_MS } from "@rurove/api-client/resources/audio-recordings";
import { BYTES_PER_MS, BYTES_PER_SAMPLE, joinPcm, type PcmBytes } from "../pcm/pcm-frame";
import type { SoundJournal } from "../safekeeping/sound-journal";
import type { AudioPart } from "./audio-part";

const PART_BYTES = AUDIO_PART_MS * BYTES_PER_MS;
/** From the first part after a long interruption others learn how far the meeting is: it can't wait. */
const HASTY_PART_BYTES = PART_BYTES / 10;
/** As much as a lost connection may hold back, and a minute more. */
const BUFFER_MS = 360_000;
const BUFFER_BYTES = BUFFER_MS * BYTES_PER_MS;
const CONTINUITY_MS = 1;

/**
 * Cuts the sound into numbered parts, and holds them until the service has confirmed them. What the memory has no room
 * for stays on the disk alone, as long as the journal has it.
 */
export function createPartBuffer(journal: Pick<SoundJournal, "keep" | "flush" | "holds" | "refuses"> | null) {
  let waiting: AudioPart[] = [];
  /** Of the part that still grows. */
  let pieces: PcmBytes[] = [];
  let bytes = 0;
  /** As long as it gets. */
  let fullBytes = PART_BYTES;
  let startMs = 0;
  let epoch = 0;

  let sealedParts = 0;
  let heldBytes = 0;
  /** So much of that is in memory. */
  let memoryBytes = 0;
  let missingSamples = 0;
  let isLosing = false;
  let endMs = 0;

  const place = () => ({ sequence: sealedParts, startMs: Math.round(startMs), epoch });

  /** Nothing more is added to the part that grows. */
  function seal(): void {
    if (bytes === 0) return;
    waiting.push({ ...place(), bytes, payload: joinPcm(pieces) });
    journal?.flush();
    sealedParts += 1;
    pieces = [];
    bytes = 0;
    fullBytes = PART_BYTES;
  }

  /** Leaves to the disk what will be sent last. */
  function makeRoom(wanted: number): boolean {
    const isFull = () => memoryBytes + wanted > BUFFER_BYTES;
    for (let at = waiting.length - 1; at >= 0 && isFull(); at -= 1) {
      const part = waiting[at] as AudioPart;
      if (!part.payload || !journal?.holds(part.sequence)) continue;
      part.payload = null;
      memoryBytes -= part.bytes;
    }
    // The disk may have room again for what it has refused.
    if (isFull()) journal?.flush();
    return !isFull();
  }

  function noteEnd(fromMs: number, length: number): void {
    endMs = Math.max(endMs, Math.floor(Math.round(fromMs) + length / BYTES_PER_MS));
  }

  return {
    /** Answers whether that is worth telling: a part is complete, or there is no room any more. */
    append(pcm: PcmBytes, fromMs: number, ofEpoch: number): boolean {
      if (!isTime(fromMs) || !isWhole(ofEpoch) || pcm.length % BYTES_PER_SAMPLE !== 0)
        throw new Error("invalid_audio_samples");
      const joinsAt = startMs + bytes / BYTES_PER_MS;
      if (ofEpoch !== epoch || Math.abs(fromMs - joinsAt) >= CONTINUITY_MS) seal();
      if (bytes === 0 && fromMs - endMs > AUDIO_PART_MS) fullBytes = HASTY_PART_BYTES;

      if (!makeRoom(pcm.length)) {
        noteEnd(fromMs, pcm.length);
        seal();
        missingSamples += pcm.length / BYTES_PER_SAMPLE;
        const isNews = !isLosing;
        isLosing = true;
        return isNews;
      }
      isLosing = false;
      const partsBefore = sealedParts;
      for (let taken = 0; taken < pcm.length; ) {
        if (bytes === 0) {
          startMs = fromMs + taken / BYTES_PER_MS;
          epoch = ofEpoch;
        }
        const piece = pcm.slice(taken, taken + fullBytes - bytes);
        journal?.keep(place(), bytes, piece);
        pieces.push(piece);
        bytes += piece.length;
        heldBytes += piece.length;
        memoryBytes += piece.length;
        noteEnd(startMs, bytes);
        taken += piece.length;
        if (bytes === fullBytes) seal();
      }
      return sealedParts > partsBefore;
    },
    seal,
    /** Those that the service has not confirmed, oldest first. */
    get waiting(): readonly AudioPart[] {
      return waiting;
    },
    /** The service has every byte of it. */
    confirm(part: AudioPart): void {
      waiting = waiting.filter((other) => other !== part);
      heldBytes -= part.bytes;
      if (part.payload) memoryBytes -= part.bytes;
    },
    /** Nobody may have it, or wants it. */
    drop(): void {
      waiting = [];
      pieces = [];
      bytes = 0;
      heldBytes = 0;
      memoryBytes = 0;
    },
    /** What the service lacks outlives the page. */
    get isKept(): boolean {
      return journal !== null && !waiting.some(({ sequence }) => journal.refuses(sequence));
    },
    /** All that there ever were */
    get sealedParts(): number {
      return sealedParts;
    },
    get heldBytes(): number {
      return heldBytes;
    },
    /** There was no room for them. */
    get missingSamples(): number {
      return missingSamples;
    },
    /** Where the sound ends in the meeting. */
    get endMs(): number {
      return endMs;
    },
  };
}

export type PartBuffer = ReturnType<typeof createPartBuffer>;

export const isWhole = (value: number): boolean => Number.isSafeInteger(value) && value >= 0;
const isTime = (value: number): boolean =>
  Number.isFinite(value) && value >= 0 && value <= Number.MAX_SAFE_INTEGER;
