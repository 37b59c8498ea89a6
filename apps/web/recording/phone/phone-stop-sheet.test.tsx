import { screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { createStore } from "../../lib/store";
import { createTranslator } from "../../messages";
import { renderKit } from "../../ui/testing/render-kit";
import type { LivePage } from "../live-page";
import { initialLiveState } from "../recorder/live-state";
import { PhoneStopSheet } from "./phone-stop-sheet";

const t = createTranslator("ja", "common.live");

test("without a connection, too, a pause may have been meant", async () => {
  const preferences = { mode: "mic-only", micDeviceId: null, micProcessing: {} } as never;
  const state = createStore({
    ...initialLiveState(preferences, null),
    phase: "recording",
    lifecycle: "reconnecting",
  });
  const togglePause = vi.fn();
  const page = { recorder: { state, togglePause }, languages: { t } } as unknown as LivePage;
  const { user } = renderKit(<PhoneStopSheet page={page} onClose={vi.fn()} />);
  screen.getByRole("button", { name: t("phone.stopKeep") });
  await user.click(screen.getByRole("button", { name: t("phone.stopPause") }));
  expect(togglePause).toHaveBeenCalledOnce();
});
