import { useState } from "react";
import { useStoredState } from "../../lib/use-stored-state";
import {
  type DisplayPreferences,
  LIVE_TRANSCRIPT_DISPLAY,
  type TranscriptCardMode,
  transcriptCardMode,
  transcriptContent,
  transcriptFontSize,
  transcriptLayout,
} from "../../transcript/display";

/** The same for every live view on this computer; `initialSize` holds until somebody has chosen one. */
export function useLiveDisplayPrefs(initialSize: number = LIVE_TRANSCRIPT_DISPLAY.default) {
  const [chosenSize, setFontSize] = useStoredState(transcriptFontSize);
  const [contentMode, setContentMode] = useStoredState(transcriptContent);
  const [layout, setLayout] = useStoredState(transcriptLayout);
  const [cardMode, storeCardMode] = useStoredState(transcriptCardMode);
  const [presentationEpoch, setPresentationEpoch] = useState(0);

  const preferences: DisplayPreferences = {
    fontSize: chosenSize ?? initialSize,
    contentMode,
    layout,
    cardMode,
    presentationEpoch,
  };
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
