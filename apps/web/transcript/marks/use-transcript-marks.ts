import { useEffect, useMemo, useSyncExternalStore } from "react";
import type { MarkReference, MarksSnapshot, TranscriptMark } from "./create-marks-store";
import { marksStoreFor } from "./marks-store-for";

export interface TranscriptMarksView extends MarksSnapshot {
  /** Another function whenever a mark has changed */
  isMarked(reference: MarkReference): boolean;
  toggle(mark: TranscriptMark): void;
  unmark(reference: MarkReference): void;
}

const NO_MARKS: MarksSnapshot = { status: "idle", marks: [] };
const withoutStore = { subscribe: () => () => {}, getSnapshot: () => NO_MARKS };

/** The member's marks in a meeting; null while there is no meeting yet. */
export function useTranscriptMarks(sessionId: string | null | undefined): TranscriptMarksView | null {
  const store = sessionId ? marksStoreFor(sessionId) : null;
  const { subscribe, getSnapshot } = store ?? withoutStore;
  const snapshot = useSyncExternalStore(subscribe, getSnapshot);
  useEffect(() => store?.load(), [store]);

  return useMemo(() => {
    if (!store) return null;
    // Asked for each of thousands of sentences.
    const marked = new Set(snapshot.marks.flatMap(({ id, seq }) => [id, seq]));
    const isMarked = ({ id, seq }: MarkReference) =>
      (id !== null && marked.has(id)) || (seq !== null && marked.has(seq));
    return { ...snapshot, isMarked, toggle: store.toggle, unmark: store.unmark };
  }, [store, snapshot]);
}
