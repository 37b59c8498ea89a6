import { searchTranscript, type TranscriptSearchMatch } from "@rurove/api-client/resources/transcript";
import { useCallback, useMemo, useState } from "react";
import { getApiClient } from "../../service/registry";
import type { StoredSegment } from "../live/stored-segment";
import type { TranscriptMark } from "../marks/create-marks-store";
import { useTranscriptMarks } from "../marks/use-transcript-marks";
import { matchedTextSide } from "../search/local-matches";
import { SEARCH_PAGE_SIZE, useTranscriptSearch } from "../search/use-transcript-search";
import type { SearchTarget } from "../view/cards";
import type { TranscriptMarking } from "../view/live-transcript-view";

export type LiveFinds = ReturnType<typeof useLiveFinds>;

const keyOf = (seq: number) => `s${seq}`;

interface LiveFindsOptions {
  sessionId: string;
  /** Changes when the service has more to search through */
  revision: unknown;
}

/** What is searched for and what is marked in a transcript that still grows. */
export function useLiveFinds({ sessionId, revision }: LiveFindsOptions) {
  const [client] = useState(() => getApiClient());
  const [fetched, setFetched] = useState<readonly StoredSegment[]>([]);
  const [searchTarget, setSearchTarget] = useState<SearchTarget | null>(null);
  const [markTarget, setMarkTarget] = useState<{ key: string } | null>(null);

  const search = useTranscriptSearch({
    scopeKey: sessionId,
    listGroup: "live",
    source: {
      kind: "remote",
      revision,
      load: (q, cursor) => searchTranscript(client, sessionId, { q, cursor, limit: SEARCH_PAGE_SIZE }),
    },
  });
  const marks = useTranscriptMarks(sessionId);

  // The page may not have all that was said.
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
    search,
    marks,
    /** Brings a sentence into the transcript that may not be there. */
    fetch,
    showMatch(match: TranscriptSearchMatch) {
      fetch(match);
      setSearchTarget((last) => ({
        key: keyOf(match.seq),
        language: matchedTextSide(match, search.query),
        occurrence: (last?.occurrence ?? 0) + 1,
      }));
    },
    showMark({ id, seq, speakerKey, startMs, endMs, text, translation }: TranscriptMark) {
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
    /** Sentences that were looked for, for `mergeStoredSegments` */
    fetched,
    /** For the view of the transcript */
    inView: {
      marking,
      searchQuery: search.open ? search.query : "",
      searchTarget: search.open && search.selectedId !== null ? searchTarget : null,
    },
  };
}
