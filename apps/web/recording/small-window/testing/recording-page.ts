import type { MiniPageState } from "../mini-state";

export const spokenLine = (index: number, text = "はい。", speaker = "1") => ({
  key: `s${index}`,
  seq: index,
  speaker,
  text,
  translated: null,
  tStartMs: index,
  tEndMs: index,
});
/** A page that records, with one sentence. */
export const recordingPage = (changes: Partial<MiniPageState> = {}): MiniPageState => ({
  finals: [spokenLine(1)],
  speakers: ["1"],
  interim: [],
  translationDrafts: [],
  translating: false,
  contentMode: "bilingual",
  cardMode: "sentence",
  presentationEpoch: 0,
  recorderState: "recording",
  stopped: false,
  stopReason: null,
  elapsedMs: 59_900,
  silenceRemainingMinutes: null,
  presence: false,
  pause: null,
  outage: null,
  extraTimeUntil: null,
  error: null,
  ...changes,
});
