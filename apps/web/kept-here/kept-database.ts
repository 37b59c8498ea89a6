import type { NewTranscriptSegment } from "@rurove/api-client/resources/transcript";
import {
  type DBSchema,
  deleteDB,
  type IDBPDatabase,
  type IDBPTransaction,
  openDB,
  type StoreNames,
  type StoreValue,
} from "idb";

/** Whoever something waits for. Nobody else sees it, and it goes to no other organisation. */
export interface KeptOwner {
  userId: string;
  orgId: string;
}

interface OwnedRow extends KeptOwner {
  sessionId: string;
  /** When it was last stored. */
  keptAt: number;
}

export interface KeptSentence extends OwnedRow {
  seq: number;
  recorderId: string | undefined;
  segment: NewTranscriptSegment;
}

/** What the clock of a meeting read at a time of the service. Without that time it stands: somebody has paused. */
export interface ClockReading {
  readMs: number;
  atMs: number | null;
}

/** The sound of one meeting, as far as one page has heard it. */
export interface KeptSound extends OwnedRow {
  /** Only on this computer: it is kept before the service has a recording of it. */
  recordingId: string;
  /** Finds the service's recording of it, or makes a new one where the service has given it up. */
  idempotencyKey: string;
  /** Where stretches end that were still waiting for their words when what came after them had its own. */
  waitingUntil?: number[];
  /** Nobody need listen to it again: what has no words is noise. */
  hasWords?: true;
  clock?: ClockReading;
  /** Its member has stopped the recording: once it has its words, the meeting is over. */
  isStopped?: true;
  /** What the speech service is asked for it, as the recording has stored it. */
  recognition?: unknown;
  /** The meeting's sound is not to be saved: it goes nowhere, and is gone once it has its words. */
  isOnlyForWords?: true;
  /** Where in the meeting the last of it lies that was written. */
  writtenUntilMs?: number;
  /** The service hasn't said yet whether the sound may be saved: who sends it asks first. */
  isUndecided?: boolean;
}

/** A second or so of a part: what is written in one go. It lives as long as its sound. */
export interface KeptSlice {
  sessionId: string;
  recordingId: string;
  sequence: number;
  /** The first byte's place in the part. */
  offset: number;
  /** Of the part. */
  startMs: number;
  epoch: number;
  pcm: Uint8Array<ArrayBuffer>;
}

/** What a member has typed and not saved yet. */
export interface KeptText extends OwnedRow {
  /** Which of the texts that belong to the meeting, or to none: then the meeting is "". */
  subject: string;
  draft: unknown;
}
export type KeptTextKey = [sessionId: string, userId: string, orgId: string, subject: string];

/** Whom the service takes for somebody who records the meeting. */
export interface KeptRecorder extends OwnedRow {
  recorderId: string;
}

/** Every key begins with the meeting, so that all that belongs to one is found, and forgotten, together. */
interface Schema extends DBSchema {
  sentences: {
    key: [sessionId: string, seq: number];
    value: KeptSentence;
    indexes: { keptAt: number };
  };
  sound: {
    key: [sessionId: string, recordingId: string];
    value: KeptSound;
    indexes: { keptAt: number };
  };
  slices: {
    key: [sessionId: string, recordingId: string, sequence: number, offset: number];
    value: KeptSlice;
  };
  texts: {
    key: KeptTextKey;
    value: KeptText;
    indexes: { keptAt: number };
  };
  recorders: {
    key: [sessionId: string, recorderId: string];
    value: KeptRecorder;
    indexes: { keptAt: number };
  };
}

export type KeptDatabase = IDBPDatabase<Schema>;
export type KeptStore = StoreNames<Schema>;
export type KeptRow<Name extends KeptStore> = StoreValue<Schema, Name>;

export const KEPT_STORES = [
  "sentences",
  "sound",
  "slices",
  "texts",
  "recorders",
] as const satisfies readonly KeptStore[];
export type KeptStores = IDBPTransaction<Schema, typeof KEPT_STORES, "readwrite">;

let opened: Promise<KeptDatabase> | null = null;

/** Stays open: a page that is being left has no time to open it. */
export function openKeptDatabase(): Promise<KeptDatabase> {
  opened ??= openDB<Schema>("rurove.kept", 2, {
    upgrade(database, version) {
      const recorders = database.createObjectStore("recorders", { keyPath: ["sessionId", "recorderId"] });
      recorders.createIndex("keptAt", "keptAt");
      if (version > 0) return;
      const sentences = database.createObjectStore("sentences", { keyPath: ["sessionId", "seq"] });
      const sound = database.createObjectStore("sound", { keyPath: ["sessionId", "recordingId"] });
      const texts = database.createObjectStore("texts", {
        keyPath: ["sessionId", "userId", "orgId", "subject"],
      });
      for (const store of [sentences, sound, texts]) store.createIndex("keptAt", "keptAt");
      database.createObjectStore("slices", { keyPath: ["sessionId", "recordingId", "sequence", "offset"] });
      // What development runs have left.
      for (const name of ["rurove.recordings", "rurove.minutes"]) void deleteDB(name).catch(() => {});
    },
    terminated: reopen,
  });
  opened.catch(reopen);
  return opened;
}

/** The next to ask tries again. */
function reopen(): void {
  opened = null;
}

/** The keys that begin like this; an empty list comes after every text and number. */
export const keysOf = (...beginning: (string | number)[]): IDBKeyRange =>
  IDBKeyRange.bound(beginning, [...beginning, []]);
