import type { AssistantSource } from "@rurove/api-client/resources/assistant";
import { useState, useSyncExternalStore } from "react";
import { flushSync } from "react-dom";
import type { LiveTranscriptStore } from "../../transcript/live/create-live-transcript";
import type { StoredSegment } from "../../transcript/live/stored-segment";
import { useAssistantPlace } from "../use-assistant-place";

/** How the page finds the button that opened the column. */
export const ASSISTANT_TRIGGER = { "data-live-assistant-trigger": "" };

interface LiveAssistantOptions {
  /** The recording goes on from an earlier one, whose words the page doesn't have. */
  hasEarlierWords?: boolean;
  /** Brings a sentence into the transcript that isn't there. */
  fetch?: (segment: StoredSegment) => void;
}

/** The assistant of a meeting that is being recorded; the page is drawn anew only when it opens, closes or answers. */
export function useLiveAssistant(
  sessionId: string | null,
  words: LiveTranscriptStore,
  { hasEarlierWords = false, fetch }: LiveAssistantOptions = {},
) {
  const { show, ...place } = useAssistantPlace("live", sessionId);
  const hasWords = useSyncExternalStore(words.subscribe, () => words.read().finals.length > 0);
  const [highlight, setHighlight] = useState<string | null>(null);
  /** Only who opened it by hand wants to type there: the page may show it by itself in the middle of a meeting. */
  const [wasOpened, setWasOpened] = useState(false);

  const close = () => {
    show(false);
    setHighlight(null);
  };
  return {
    ...place,
    words,
    hasTranscript: hasWords || hasEarlierWords,
    /** The line that an answer rests on, for the transcript */
    highlight,
    wasOpened,
    close,
    toggle() {
      if (place.isShown) return close();
      setWasOpened(true);
      show(true);
    },
    followSource(source: AssistantSource) {
      const line = lineOf(words, source);
      const key = line?.key ?? `s${source.seq}`;
      if (!line) fetch?.({ ...source, text_translation: null });
      // The same line again leads there again.
      if (key === highlight) flushSync(() => setHighlight(null));
      setHighlight(key);
    },
  };
}

export type LiveAssistant = ReturnType<typeof useLiveAssistant>;

export const lineOf = (words: LiveTranscriptStore, { seq, t_start_ms, text_original }: AssistantSource) =>
  words
    .read()
    .finals.find((line) =>
      line.seq === undefined ? line.tStartMs === t_start_ms && line.text === text_original : line.seq === seq,
    );
