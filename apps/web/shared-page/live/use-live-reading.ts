import { searchSharedTranscript } from "@rurove/api-client/resources/shared-meetings";
import type { TranscriptSearchMatch } from "@rurove/api-client/resources/transcript";
import { useMemo, useState } from "react";
import { isPhoneViewport } from "../../lib/viewport";
import { useLiveDisplayPrefs } from "../../recording-parts/display-settings/use-live-display-prefs";
import { matchedTextSide } from "../../transcript/search/local-matches";
import {
  SEARCH_PAGE_SIZE,
  type TranscriptSearchSource,
  useTranscriptSearch,
} from "../../transcript/search/use-transcript-search";
import type { SearchTarget } from "../../transcript/view/cards";
import type { OpenedMeeting } from "../record/use-shared-meeting";
import { createLiveLines } from "./live-lines";

/** On phones it is read at arm's length, with nothing beside it. */
const PHONE_FONT_SIZE = 16;
const NO_WORDS = { tail: [], interim: [], translation: [] };
const NOTHING: TranscriptSearchSource = { kind: "local", segments: [], complete: true };

/** What a listener of a running meeting reads, how he has it displayed, and what he searches for in it. */
export function useLiveReading({ client, shareId, grant, meeting }: OpenedMeeting) {
  const { segments, draft, reveal } = meeting;
  const display = useLiveDisplayPrefs(isPhoneViewport() ? PHONE_FONT_SIZE : undefined);
  const { tail, interim, translation } = draft ?? NO_WORDS;
  const [linesOf] = useState(createLiveLines);
  const finals = useMemo(
    () => linesOf(segments, tail, display.cardMode),
    [linesOf, segments, tail, display.cardMode],
  );

  const [target, setTarget] = useState<SearchTarget | null>(null);
  const search = useTranscriptSearch({
    scopeKey: shareId,
    listGroup: "live",
    source: grant.search_enabled
      ? {
          kind: "remote",
          revision: segments.at(-1)?.seq,
          edition: grant.grant_version,
          load: (q, cursor) =>
            searchSharedTranscript(client, shareId, { q, cursor, limit: SEARCH_PAGE_SIZE }),
        }
      : NOTHING,
  });

  return {
    finals,
    interim,
    translationDrafts: translation,
    /** Nobody has said anything yet. */
    isSilent: finals.length + interim.length + translation.length === 0,
    translating: translation.length > 0 || finals.some(({ translated }) => translated),
    display,
    search,
    canSearch: grant.search_enabled,
    /** Shows a sentence that was found, although it may not have been read yet. */
    showMatch(match: TranscriptSearchMatch) {
      reveal(match);
      setTarget((last) => ({
        key: match.id,
        occurrence: (last?.occurrence ?? 0) + 1,
        language: matchedTextSide(match, search.query),
      }));
    },
    searchTarget: search.open && target?.key === search.selectedId ? target : null,
  };
}
export type LiveReading = ReturnType<typeof useLiveReading>;
