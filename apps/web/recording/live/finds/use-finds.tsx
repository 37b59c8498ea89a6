import { searchTranscript, type TranscriptSearchMatch } from "@rurove/api-client/resources/transcript";
import { useCallback, useMemo, useState } from "react";
import { useSelected } from "../../../lib/store";
import { getApiClient } from "../../../service/registry";
import type { StoredSegment } from "../../../transcript/live/merge-stored-segments";
import type { TranscriptMark } from "../../../transcript/marks/create-marks-store";
import { useTranscriptMarks } from "../../../transcript/marks/use-transcript-marks";
import { matchedTextSide } from "../../../transcript/search/local-matches";
import { SEARCH_PAGE_SIZE, useTranscriptSearch } from "../../../transcript/search/use-transcript-search";
import type { SearchTarget } from "../../../transcript/view/cards";
import type { TranscriptMarking } from "../../../transcript/view/live-transcript-view";
import type { LiveRecorder } from "../recorder/create-live-recorder";

export type Finds = ReturnType<typeof useFinds>;

const keyOf = (seq: number) => `s${seq}`;

/** What is searched for and what is marked in the words of the running recording. */
export function useFinds({ state }: LiveRecorder) {
  const [client] = useState(() => getApiClient());
  const sessionId = useSelected(state, (now) => now.sessionId);
  const lastSavedAt = useSelected(state, ({ transcript }) => transcript.lastSavedAt);
  const [fetched, setFetched] = useState<readonly StoredSegment[]>([]);
  const [searchTarget, setSearchTarget] = useState<SearchTarget | null>(null);
  const [markTarget, setMarkTarget] = useState<{ key: string } | null>(null);

  const search = useTranscriptSearch({
    scopeKey: sessionId || "not-started",
    listGroup: "live",
    source: {
      kind: "remote",
      revision: lastSavedAt,
      load: (q, cursor) => searchTranscript(client, sessionId, { q, cursor, limit: SEARCH_PAGE_SIZE }),
    },
  });
  const marks = useTranscriptMarks(sessionId);

  // A page that took up the recording has only what was said since.
  const fetch = useCallback(
    (segment: StoredSegment) =>
      setFetched((known) => [...known.filter(({ seq }) => seq !== segment.seq), segment]),
    [],
  );
  const marking = useMemo<TranscriptMarking | undefined>(
    () =>
      marks
        ? {
            isMarked: ({ seq }) => seq !== undefined && marks.isMarked({ id: null, seq }),
            onToggle: (line) =>
              line.seq !== undefined &&
              marks.toggle({
                id: null,
                seq: line.seq,
                speakerKey: line.speaker,
                startMs: line.tStartMs,
                endMs: line.tEndMs,
                text: line.text,
                translation: line.translated || null,
              }),
            target: markTarget,
          }
        : undefined,
    [marks, markTarget],
  );

  return {
    fetch,
    search,
    marks,
    show(match: TranscriptSearchMatch) {
      fetch(match);
      setSearchTarget((last) => ({
        key: keyOf(match.seq),
        language: matchedTextSide(match, search.query),
        occurrence: (last?.occurrence ?? 0) + 1,
      }));
    },
    jumpTo({ id, seq, speakerKey, startMs, endMs, text, translation }: TranscriptMark) {
      if (seq === null) return;
      if (id !== null) {
        fetch({
          seq,
          speaker_key: speakerKey,
          t_start_ms: startMs,
          t_end_ms: endMs,
          text_original: text,
          text_translation: translation,
        });
      }
      setMarkTarget({ key: keyOf(seq) });
    },
    /** For the view of the words */
    inWords: {
      fetched,
      marking,
      searchQuery: search.open ? search.query : "",
      searchTarget: search.open && search.selectedId !== null ? searchTarget : null,
    },
  };
}
