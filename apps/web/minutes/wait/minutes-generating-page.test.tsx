import type { ApiClient } from "@rurove/api-client/create-client";
import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import { screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { createTranslator } from "../../messages/create-translator";
import { registerApiClient } from "../../service/registry";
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

test("when the run that was waited for has failed, the button leads on to where it can be tried again", async () => {
  const failed = record("failed");
  registerApiClient({ get: async () => failed } as unknown as ApiClient);
  const onReview = vi.fn();
  const { user } = renderKit(
    <MinutesGeneratingPage review={record("running")} sessionId="m" onReview={onReview} transcript={null} />,
  );
  await screen.findByText(t("live.generationFailed"));
  await user.click(screen.getByRole("button", { name: t("review.refreshStatus") }));
  expect(onReview).toHaveBeenCalledWith(failed);
});
