import type { NewSessionContext } from "@rurove/api-client/resources/sessions";
import { screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { createStore } from "../../lib/store";
import { createTranslator } from "../../messages";
import { renderKit } from "../../ui/testing/render-kit";
import type { LiveRecorder } from "../recorder/create-live-recorder";
import { SeatOrQuotaNotice, useCaptureError } from "./start-notices";

const t = createTranslator("ja", "common.live");
const WaysOut = ({ recorder }: { recorder: LiveRecorder }) => useCaptureError(recorder)?.actions;

test("a start refused for want of a seat says so, though there was one when the page opened", () => {
  const recorder = {
    state: createStore({ error: "seat_required" }),
  } as unknown as LiveRecorder;
  renderKit(<SeatOrQuotaNotice recorder={recorder} newContext={{ has_seat: true } as NewSessionContext} />);
  expect(screen.getByText(t("seatRequired"))).toBeTruthy();
});

test("whoever tries in vain to connect a source can try again by keyboard", async () => {
  const preparation = createStore({ error: "mic_busy" as string | null, busy: false });
  const recorder = {
    state: createStore({ busy: [] }),
    preparation,
    async retryConnection() {
      preparation.set({ error: null });
      await new Promise((resolve) => setTimeout(resolve));
      preparation.set({ error: "mic_busy" });
      return false;
    },
  } as unknown as LiveRecorder;
  const { user } = renderKit(<WaysOut recorder={recorder} />);
  await user.tab();
  await user.keyboard("{Enter}");
  await expect.poll(() => document.activeElement?.textContent).toBe(t("connectRetry"));
});
