import type { ApiClient } from "@rurove/api-client/create-client";
import { screen, waitFor } from "@testing-library/react";
import { expect, onTestFinished, test } from "vitest";
import { RECORDING_PREFERENCE_CHANGED_EVENT } from "../../lib/settings-events";
import { createTranslator } from "../../messages";
import { hearAnnouncedChanges } from "../../service/announced-changes";
import { registerApiClient } from "../../service/registry";
import { renderKit } from "../../ui/testing/render-kit";
import { AudioNotSavedNotice } from "./audio-not-saved-notice";

const t = createTranslator("ja", "common.live");
const preference = { enabled: false, visible: true, effective: false, locked_by: null };

test("says who can have the sound saved, and follows the member's settings", async () => {
  registerApiClient({ get: async () => preference } as unknown as ApiClient);
  onTestFinished(hearAnnouncedChanges());
  const { container } = renderKit(<AudioNotSavedNotice saveRecording />);
  await screen.findByText(t("audioNotSavedTurnOn"));

  const change = (detail: object) =>
    window.dispatchEvent(new CustomEvent(RECORDING_PREFERENCE_CHANGED_EVENT, { detail }));
  change({ ...preference, locked_by: "org_off" });
  await screen.findByText(t("audioNotSavedAskAdmin"));
  change({ ...preference, effective: true });
  await waitFor(() => expect(container.textContent).toBe(""));
});
