import type { ApiClient } from "@rurove/api-client/create-client";
import { getMinutesReview, type MinutesReview } from "@rurove/api-client/resources/minutes";
import { screen } from "@testing-library/react";
import { test, vi } from "vitest";
import { createTranslator } from "../../messages/create-translator";
import { registerApiClient } from "../../service/registry";
import { useAnswer } from "../../service/use-answer";
import { renderKit } from "../../ui/testing/render-kit";
import { MinutesGeneratingPage } from "./minutes-generating-page";

const t = createTranslator("ja", "common");
const record = (state: string) =>
  ({
    session: { title: "定例会" },
    minutes: null,
    generation: { state, started_at: "2026-09-14T01:00:00Z", failure_reason: null },
    transcript: [{}],
  }) as unknown as MinutesReview;

/** Another state has another page. */
function MeetingPage() {
  const { data: review } = useAnswer(getMinutesReview, "m");
  if (review?.generation.state !== "running") return review?.generation.state;
  return <MinutesGeneratingPage review={review} sessionId="m" onReview={() => {}} transcript={null} />;
}

test("when the run that was waited for has failed, the button leads on to where it can be tried again", async () => {
  const get = vi.fn().mockResolvedValue(record("failed")).mockResolvedValueOnce(record("running"));
  registerApiClient({ get } as unknown as ApiClient);
  const { user } = renderKit(<MeetingPage />);
  await screen.findByText(t("live.generationFailed"));
  await user.click(screen.getByRole("button", { name: t("review.refreshStatus") }));
  await screen.findByText("failed");
});
