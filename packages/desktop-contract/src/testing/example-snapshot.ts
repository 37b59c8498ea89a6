import type { DesktopMiniSnapshot } from "../mini-window";

/** What the small window is told of a recording in which nothing has been said yet. */
export const exampleSnapshot = (changes: Partial<DesktopMiniSnapshot> = {}): DesktopMiniSnapshot => ({
  sessionId: "0b0e7a1c-5f0e-4c58-9a55-0d7f5f4f3c11",
  generation: "7d9f3a52-1c1e-4f7a-8b7e-2f6f0c1d2e33",
  revision: 1,
  state: "recording",
  elapsedSeconds: 3600,
  transcript: {
    speakers: [],
    finals: [],
    interim: [],
    translationDrafts: [],
    translating: false,
    contentMode: "bilingual",
    cardMode: "sentence",
    presentationEpoch: 0,
  },
  stopReason: null,
  warning: null,
  unheardSources: [],
  extraTimeUntil: null,
  error: null,
  ...changes,
});
