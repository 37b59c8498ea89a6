import { expect, test } from "vitest";
import { buildMiniState, type MiniPageState } from "./mini-state";
import { recordingPage, spokenLine } from "./testing/recording-page";

const context = {
  sessionId: "0b0e7a1c-5f0e-4c58-9a55-0d7f5f4f3c11",
  generation: "7d9f3a52-1c1e-4f7a-8b7e-2f6f0c1d2e33",
};
const build = (changes?: Partial<MiniPageState>) => buildMiniState(context, 1, recordingPage(changes));

test("a long meeting sends its newest lines and the voices of all", () => {
  const finals = [
    spokenLine(0, "まず", "9"),
    ...Array.from({ length: 60 }, (_, index) => spokenLine(index + 1)),
  ];
  const transcript = build({ finals, speakers: ["9", "1"] })?.transcript;
  expect(transcript?.finals.map(({ key }) => key)).toEqual(finals.slice(1).map(({ key }) => key));
  expect(transcript?.speakers).toEqual(["9", "1"]);
});

test.each([
  [
    "of a long text its end",
    `${"あ".repeat(600)}${"い".repeat(900)}`,
    `${"あ".repeat(100)}${"い".repeat(900)}`,
  ],
  ["never half a character", `👍${"い".repeat(999)}`, "い".repeat(999)],
  ["one line", " a\t\u0007b\n\u2028c ", "a b c"],
])("texts arrive so that the window can take them: %s", (_, text, sent) => {
  expect(build({ finals: [spokenLine(1, text)] })?.transcript.finals[0]?.text).toBe(sent);
});

test.each<[string, Partial<MiniPageState>, object | null]>([
  ["whole seconds", {}, { elapsedSeconds: 59, state: "recording" }],
  [
    "silence before presence",
    { silenceRemainingMinutes: 1.9, presence: true },
    { warning: { kind: "silence", remainingMinutes: 1 } },
  ],
  [
    "no warning of silence while paused",
    { recorderState: "paused", silenceRemainingMinutes: 1 },
    { warning: null },
  ],
  [
    "a stopped page, whatever the engine still does",
    { stopped: true, stopReason: "user", error: "capture" },
    { state: "stopped", error: null },
  ],
  ["nothing for a stop without a reason", { stopped: true }, null],
  ["nothing for a voice that no record can hold", { finals: [spokenLine(1, "a", "x".repeat(65))] }, null],
])("the window is told %s", (_, changes, told) => {
  const snapshot = build(changes);
  if (told) expect(snapshot).toMatchObject(told);
  else expect(snapshot).toBeNull();
});
