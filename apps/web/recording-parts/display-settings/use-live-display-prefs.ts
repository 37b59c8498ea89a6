import { useState } from "react";
import { useStoredState } from "../../lib/use-stored-state";
import {
  type DisplayPreferences,
  LIVE_TRANSCRIPT_DISPLAY,
  readTranscriptFontSize,
  type TranscriptCardMode,
  type TranscriptContent,
  type TranscriptLayout,
} from "../../transcript/display";

/** The same for every live view on this computer; `initialSize` holds until somebody has chosen one. */
export function useLiveDisplayPrefs(initialSize?: number) {
  const [fontSize, setFontSize] = useStoredState(LIVE_TRANSCRIPT_DISPLAY.storageKey, (stored) =>
    readTranscriptFontSize(stored, initialSize),
  );
  const [contentMode, setContentMode] = useStoredState("dk.live.transcriptContent", contentOf);
  const [layout, setLayout] = useStoredState("dk.live.transcriptLayout", layoutOf);
  const [cardMode, storeCardMode] = useStoredState("dk.live.transcriptCardMode", cardModeOf);
  const [presentationEpoch, setPresentationEpoch] = useState(0);

  const preferences: DisplayPreferences = { fontSize, contentMode, layout, cardMode, presentationEpoch };
  return {
    ...preferences,
    setFontSize,
    setContentMode,
    setLayout,
    setCardMode(next: TranscriptCardMode) {
      if (next === cardMode) return;
      storeCardMode(next);
      setPresentationEpoch((epoch) => epoch + 1);
    },
  };
}

const contentOf = (stored: string | null): TranscriptContent =>
  stored === "translation" ? "translation" : "bilingual";
const layoutOf = (stored: string | null): TranscriptLayout => (stored === "columns" ? "columns" : "stacked");
const cardModeOf = (stored: string | null): TranscriptCardMode =>
  stored === "paragraph" ? "paragraph" : "sentence";
