import { expect, test } from "vitest";
import { isDesktopMiniSnapshot } from "./mini-window";

const ID = "0d000000-0000-4000-8000-000000000001";
const turn = { key: "1", speaker: "", text: "a\tb", translated: null };
const transcript = {
  speakers: ["1", "2"],
  finals: [turn],
  interim: [{ text: "…", speaker: "1" }],
  translationDrafts: [{ id: "d", source: "a", translated: "b", speaker: "1" }],
  translating: true,
  contentMode: "bilingual",
  cardMode: "sentence",
  presentationEpoch: 0,
};
const snapshot = {
  sessionId: ID,
  generation: ID,
  revision: 1,
  state: "recording",
  elapsedSeconds: 12.5,
  transcript,
  stopReason: null,
  warning: null,
  unheardSources: ["display", "mic"],
  extraTimeUntil: "15:30",
  error: null,
};
const silence = { kind: "silence", remainingMinutes: 3 };
const pause = { kind: "pause", pausedMinutes: 25, remainingMinutes: 5 };
const outage = { kind: "outage", since: "13:52", wordsEndAt: null, isTooLate: false };

test.each([
  [{}, true],
  [{ serviceStopped: false }, true],
  [{ state: "stopped", stopReason: "silence" }, true],
  [{ state: "stopped", serviceStopped: true }, true],
  [{ state: "stopped" }, false],
  [{ stopReason: "user" }, false],
  [{ serviceStopped: true }, false],
  [{ warning: silence }, true],
  [{ warning: silence, state: "paused" }, false],
  [{ warning: pause, state: "paused" }, true],
  [{ warning: pause }, false],
  [{ warning: outage }, true],
  [{ warning: outage, state: "interrupted" }, false],
  [{ elapsedSeconds: -1 }, false],
  [{ elapsedSeconds: Number.NaN }, false],
  [{ unheardSources: ["mic", "display"] }, false],
  [{ extraTimeUntil: "soon" }, false],
  [{ transcript: { ...transcript, speakers: ["1", "1"] } }, false],
  [{ transcript: { ...transcript, speakers: [" "] } }, false],
  [{ transcript: { ...transcript, finals: [{ ...turn, text: "a\nb" }] } }, false],
  [{ transcript: { ...transcript, finals: [{ ...turn, boundaryReason: "auto_renew" }] } }, true],
  [{ transcript: { ...transcript, finals: [{ ...turn, boundaryReason: "other" }] } }, false],
  [{ transcript: { ...transcript, finals: Array(61).fill(turn) } }, false],
  [{ transcript: { ...transcript, finals: Array(2) } }, false],
])("mini snapshot %j: %s", (change, valid) =>
  expect(isDesktopMiniSnapshot({ ...snapshot, ...change })).toBe(valid),
);
