import type { ApiClient } from "@rurove/api-client/create-client";
import { getRecordingPreference } from "@rurove/api-client/resources/member";
import { screen, waitFor } from "@testing-library/react";
import { expect, test } from "vitest";
import { createTranslator } from "../../messages";
import { changedTo } from "../../service/changed";
import { registerApiClient } from "../../service/registry";
import { renderKit } from "../../ui/testing/render-kit";
import { AudioNotSavedNotice } from "./audio-not-saved-notice";

const t = createTranslator("ja", "common.live");
const preference = { enabled: false, visible: true, effective: false, locked_by: null };

test("says who can have the sound saved, and follows the member's settings", async () => {
  registerApiClient({ get: async () => preference } as unknown as ApiClient);
  const { container } = renderKit(<AudioNotSavedNotice saveRecording />);
  await screen.findByText(t("audioNotSavedTurnOn"));

  changedTo({ ...preference, locked_by: "org_off" }, getRecordingPreference);
  await screen.findByText(t("audioNotSavedAskAdmin"));
  changedTo({ ...preference, effective: true }, getRecordingPreference);
  await waitFor(() => expect(container.textContent).toBe(""));
});
