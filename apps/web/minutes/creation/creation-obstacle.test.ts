import type { MemberQuota } from "@rurove/api-client/resources/member";
import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import { expect, test } from "vitest";
import { creationObstacle } from "./creation-obstacle";
import { correctionsOf, correctionsText } from "./transcript-corrections";

const said = (id: string, changes: object = {}) => ({
  id,
  speaker_key: "1",
  cut: false,
  edited: false,
  ...changes,
});
const state = (changes: object = {}) => ({
  speakers: [],
  speaker_overrides: {},
  speaker_order: [],
  ...changes,
});
const review = (transcript: object[], canDecide = true) =>
  ({ session: { can_decide: canDecide }, transcript, transcript_state: state() }) as unknown as MinutesReview;

const READY = {
  review: review([said("a")]),
  pendingCount: 0,
  isBlocked: false,
  isSavingTranscript: false,
  hasHeldAudio: false,
  quota: { has_seat: true, credits_left: 1 } as MemberQuota,
  hasTemplates: true,
  context: "あ".repeat(1000),
};

test.each<[string | null, Partial<Parameters<typeof creationObstacle>[0]>]>([
  [null, {}],
  ["creatorOnly", { review: review([], false), isBlocked: true }],
  ["saveFailed", { isBlocked: true, isSavingTranscript: true }],
  ["noTranscript", { review: review([]) }],
  ["noTranscript", { review: null }],
  ["allCut", { review: review([said("a", { cut: true })]) }],
  ["noSeat", { quota: { has_seat: false, credits_left: 0 } as MemberQuota }],
  ["noCredits", { quota: { has_seat: true, credits_left: 0.9 } as MemberQuota, hasTemplates: false }],
  ["context", { context: "あ".repeat(1001) }],
  ["saving", { review: null, isSavingTranscript: true }],
  [null, { review: null, isSavingTranscript: true, hasHeldAudio: true }],
])("%s stands in the way", (obstacle, facts) => {
  expect(creationObstacle({ ...READY, ...facts })).toBe(obstacle);
});

test("the line under the button names the corrections that count", () => {
  const speakers = [
    { key: "1", name: null, merged_into: "2" },
    { key: "2", name: "佐藤", merged_into: null },
    { key: "3", name: "欠席", merged_into: null },
  ];
  const text = (transcript: object[], changes?: object) =>
    correctionsText(correctionsOf(transcript as never, state(changes) as never));
  const edited = said("a", { edited: true });
  const cut = said("b", { cut: true, edited: true });
  expect(text([said("a")])).toBeNull();
  expect(text([edited, cut])).toBe("editsAndCuts");
  expect(text([said("a"), cut])).toBe("cuts");
  expect(text([edited], { speaker_overrides: { a: "4" } })).toBe("editsAndSpeakers");
  expect(text([edited, cut], { speakers })).toBe("editsNamesAndCuts");
  expect(correctionsOf([edited, cut] as never, state({ speakers }) as never)).toMatchObject({
    edits: 1,
    names: 1,
  });
});
