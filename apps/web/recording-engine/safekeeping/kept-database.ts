import type { NewTranscriptSegment } from "@rurove/api-client/resources/transcript";
import { type DBSchema, type IDBPDatabase, openDB } from "idb";
import type { PcmBytes } from "../pcm/pcm-frame";

export interface KeptSentence {
  sessionId: string;
  seq: number;
  memberId: string;
  recorderId: string | undefined;
  segment: NewTranscriptSegment;
}

/** The sound of one meeting, as far as one page has heard it. */
export interface KeptSound {
  /** Of the service's own recording of it. */
  recordingId: string;
  /** Finds that recording again, or makes a new one where the service has given it up. */
  idempotencyKey: string;
  sessionId: string;
  memberId: string;
  /** When something of it was last stored. */
  keptAt: number;
  /** So many parts are stored by the service. */
  confirmed: number;
  /** Where stretches end that were still waiting for their words when what came after them had its own. */
  waitingUntil?: number[];
}

/** A second or so of a part: what is written in one go. */
export interface KeptSlice {
  recordingId: string;
  sequence: number;
  /** The first byte's place in the part. */
  offset: number;
  /** Of the part. */
  startMs: number;
  epoch: number;
  pcm: PcmBytes;
}

interface Schema extends DBSchema {
  sentences: { key: [string, number]; value: KeptSentence };
  sound: { key: string; value: KeptSound };
  slices: { key: [string, number, number]; value: KeptSlice };
}

export type KeptDatabase = IDBPDatabase<Schema>;

/** What this computer keeps of recordings until the service has it. */
export const openKeptDatabase = (): Promise<KeptDatabase> =>
  openDB<Schema>("rurove.recordings", 2, {
    upgrade(database, from) {
      if (from < 1) database.createObjectStore("sentences", { keyPath: ["sessionId", "seq"] });
      database.createObjectStore("sound", { keyPath: "recordingId" });
      database.createObjectStore("slices", { keyPath: ["recordingId", "sequence", "offset"] });
    },
  });

/** The keys that begin like this; an empty list comes after every text and number. */
export const keysOf = (...beginning: (string | number)[]): IDBKeyRange =>
  IDBKeyRange.bound(beginning, [...beginning, []]);
