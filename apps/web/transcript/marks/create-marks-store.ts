import type { AskingClient } from "@rurove/api-client/create-client";
import {
  addTranscriptMark,
  deleteTranscriptMark,
  listTranscriptMarks,
  SEGMENT_NOT_SAVED_KEY,
  type TranscriptSearchMatch,
} from "@rurove/api-client/resources/transcript";
import { createKeptDraft } from "../../kept-here/kept-draft";
import { changeOf } from "../../saving/change-texts";
import { sendChange } from "../../saving/send-change";
import { mayPass, refusalOf } from "../../service/refusal";
import { keptMarks } from "./kept-marks";

/** Before the first retry, the second and so on; the last one holds for all that follow. */
const MARK_RETRY_DELAYS_MS = [1000, 2000, 4000, 8000, 10_000];

/** Names a sentence by its stored segment, or by its number while it may not be stored yet. */
export interface MarkReference {
  id: string | null;
  seq: number | null;
}

/** A sentence that the member has marked for themselves. */
export interface TranscriptMark extends MarkReference {
  speakerKey: string;
  startMs: number | null;
  endMs: number | null;
  text: string;
  translation: string | null;
}

export interface MarksSnapshot {
  status: "idle" | "loading" | "ready";
  /** In the order in which they were said */
  marks: readonly TranscriptMark[];
}

interface Entry {
  mark: TranscriptMark;
  /** What the member wants, and what the service has */
  want: boolean;
  held: boolean;
  busy: boolean;
  attempt: number;
  timer?: ReturnType<typeof setTimeout>;
}

/**
 * The marks of one meeting. A mark shows at once and is brought to the service in the background, however long that
 * takes: a sentence that is marked while it is spoken can't be stored before it is finished. Until then it waits on this
 * computer, also for the next session.
 */
export function createMarksStore(client: AskingClient, sessionId: string) {
  const listeners = new Set<() => void>();
  let entries: readonly Entry[] = [];
  let snapshot: MarksSnapshot = { status: "idle", marks: [] };
  let isOver = false;
  let readTimer: ReturnType<typeof setTimeout> | undefined;
  const kept = createKeptDraft(client, keptMarks(sessionId));
  let isRestored = false;

  const keep = () => {
    // What an earlier page has left isn't written over before it is read.
    if (!isRestored) return;
    const waiting = entries.filter(({ want, held }) => want !== held);
    kept.write(waiting.length > 0 ? waiting.map(({ mark, want }) => ({ mark, want })) : null);
  };
  const publish = (status = snapshot.status) => {
    keep();
    const marks = entries.filter(({ want }) => want).map(({ mark }) => mark);
    snapshot = { status, marks: marks.sort(compareMarks) };
    for (const listener of listeners) listener();
  };

  const find = (reference: MarkReference) => entries.find(({ mark }) => isSameSentence(mark, reference));

  /** Takes what the service knows about a sentence. It may tell that two entries are the same one. */
  const fill = (entry: Entry, mark: TranscriptMark) => {
    const isWhole = mark.id !== null && mark.seq !== null;
    entry.mark = isWhole
      ? mark
      : { ...entry.mark, id: entry.mark.id ?? mark.id, seq: entry.mark.seq ?? mark.seq };
    const twins = entries.filter((other) => other !== entry && isSameSentence(other.mark, entry.mark));
    for (const twin of twins) {
      clearTimeout(twin.timer);
      // Whichever was touched last stands further back.
      if (entries.indexOf(twin) > entries.indexOf(entry)) entry.want = twin.want;
      entry.held ||= twin.held;
    }
    if (twins.length > 0) entries = entries.filter((other) => !twins.includes(other));
  };

  const retryLater = (error: unknown, attempt: number, retry: () => void) => {
    // A session that has ended is refused for good; the next one has stores of its own.
    if (refusalOf(error).kind === "signedOut") isOver = true;
    return isOver
      ? undefined
      : setTimeout(retry, MARK_RETRY_DELAYS_MS[attempt] ?? MARK_RETRY_DELAYS_MS.at(-1));
  };

  const sync = async (entry: Entry): Promise<void> => {
    const { want, held, busy, timer, mark } = entry;
    if (isOver || busy || timer || want === held || (!want && mark.id === null)) return;
    entry.busy = true;
    try {
      const added = await bring(mark, want);
      // While the request was on its way, the entry may have turned out to be the same sentence as another one.
      const current = entries.includes(entry) ? entry : (find(mark) ?? entry);
      entry.busy = false;
      current.held = want;
      current.attempt = 0;
      if (added) fill(current, added);
      publish();
      return sync(current);
    } catch (error) {
      entry.busy = false;
      if (!entries.includes(entry)) return;
      if (isRetryableMarkError(error)) {
        entry.timer = retryLater(error, entry.attempt, () => {
          entry.timer = undefined;
          void sync(entry);
        });
        entry.attempt += 1;
        return;
      }
      entry.want = entry.held;
      entry.attempt = 0;
      publish();
    }
  };
  const bring = async (mark: TranscriptMark, want: boolean): Promise<TranscriptMark | null> => {
    const reference = mark.id === null ? { seq: mark.seq ?? 0 } : { segment_id: mark.id };
    return sendChange(
      {
        of: `mark ${mark.id ?? `${sessionId} ${mark.seq}`}`,
        texts: changeOf(mark.text),
        async send(whole) {
          if (want) return markFromRecord(await addTranscriptMark(whole, sessionId, reference));
          await deleteTranscriptMark(whole, sessionId, mark.id ?? "");
          return null;
        },
        ifLost: "again",
      },
      // Of a sentence that has scrolled away nobody sees the mark go.
      isRetryableMarkError,
    );
  };

  const read = async (attempt = 0): Promise<void> => {
    try {
      const { marks } = await listTranscriptMarks(client, sessionId);
      for (const record of marks) {
        const mark = markFromRecord(record);
        const known = find(mark);
        if (known) {
          known.held = true;
          fill(known, mark);
          void sync(known);
        } else entries = [...entries, newEntry(mark, { held: true })];
      }
      publish("ready");
    } catch (error) {
      readTimer = retryLater(error, attempt, () => void read(attempt + 1));
    }
  };

  const setWanted = (entry: Entry, want: boolean) => {
    entry.want = want;
    // Whatever is touched last stands last.
    entries = [...entries.filter((other) => other !== entry), entry];
    publish();
    void sync(entry);
  };

  const restore = async () => {
    const left = await kept.read();
    isRestored = true;
    for (const { mark, want } of left ?? [])
      if (!find(mark)) setWanted(newEntry(mark, { held: !want }), want);
    keep();
  };
  void restore();

  return {
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
    getSnapshot: () => snapshot,
    /** Reads the marks once, and tries until it can. */
    load() {
      if (snapshot.status !== "idle") return;
      publish("loading");
      void read();
    },
    isMarked: (reference: MarkReference) => find(reference)?.want ?? false,
    toggle(mark: TranscriptMark) {
      const known = find(mark);
      const want = !known?.want;
      if (known) fill(known, mark);
      setWanted(known ?? newEntry(mark), want);
    },
    unmark(reference: MarkReference) {
      const entry = find(reference);
      if (entry?.want) setWanted(entry, false);
    },
    dispose() {
      isOver = true;
      clearTimeout(readTimer);
      for (const { timer } of entries) clearTimeout(timer);
    },
  };
}

export type TranscriptMarksStore = ReturnType<typeof createMarksStore>;

const newEntry = (mark: TranscriptMark, { held = false } = {}): Entry => ({
  mark,
  want: true,
  held,
  busy: false,
  attempt: 0,
});

const isSameSentence = (a: MarkReference, b: MarkReference): boolean =>
  (a.id !== null && a.id === b.id) || (a.seq !== null && a.seq === b.seq);

const markFromRecord = (record: TranscriptSearchMatch): TranscriptMark => ({
  id: record.id,
  seq: record.seq,
  speakerKey: record.speaker_key,
  startMs: record.t_start_ms,
  endMs: record.t_end_ms,
  text: record.text_original,
  translation: record.text_translation,
});

function compareMarks(a: TranscriptMark, b: TranscriptMark): number {
  if (a.seq !== null && b.seq !== null) return a.seq - b.seq;
  return a.startMs !== null && b.startMs !== null ? a.startMs - b.startMs : 0;
}

/** The answer may still come, the sentence be stored, or its member sign in again. */
function isRetryableMarkError(error: unknown): boolean {
  const refusal = refusalOf(error);
  const isLater = refusal.kind === "signedOut" || refusal.key === SEGMENT_NOT_SAVED_KEY;
  return refusal.status === null || mayPass(refusal) || isLater;
}
