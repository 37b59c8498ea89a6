import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import { expect, test } from "vitest";
import { MeetingBotReviewWait } from "./meeting-bot-review-wait";
import { TranscriptionWaitPage } from "./transcription-wait-page";
import { waitPageFor } from "./wait-page-for";

test.each([
  ["upload_audio", "transcribing", 0, "idle", TranscriptionWaitPage],
  ["upload_audio", "failed", 0, "idle", TranscriptionWaitPage],
  ["upload_audio", "failed", 9, "failed", null],
  ["meeting_bot", "recording", 9, "idle", MeetingBotReviewWait],
  ["meeting_bot", "failed", 9, "idle", MeetingBotReviewWait],
  ["meeting_bot", "failed", 9, "failed", null],
  ["meeting_bot", "stopped", 9, "idle", null],
  ["live", "recording", 9, "idle", null],
  ["live", "failed", 0, "failed", null],
])("%s, %s, %i sentences, drafting %s", (source, status, sentences, state, page) => {
  const review = {
    session: { source, status },
    transcript: Array(sentences).fill({}),
    generation: { state },
  };
  expect(waitPageFor(review as unknown as MinutesReview)).toBe(page);
});
