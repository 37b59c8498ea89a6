import type { ApiClient } from "@rurove/api-client/create-client";
import type { RecordingPreference } from "@rurove/api-client/resources/member";
import { screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { createTranslator } from "../../messages";
import { registerApiClient } from "../../service/registry";
import { renderKit } from "../../ui/testing/render-kit";
import { RecordingPreferenceSetting } from "./recording-preference-setting";

const t = createTranslator("ja", "settings.personalRecording");

async function show(
  changes: Partial<RecordingPreference>,
  patch: (stored: RecordingPreference) => Promise<unknown> = async () => {},
) {
  const preference = { enabled: true, visible: true, effective: true, locked_by: null, ...changes };
  registerApiClient({
    get: async () => ({ ...preference }),
    patch: () => patch(preference),
  } as unknown as ApiClient);
  const { user } = renderKit(<RecordingPreferenceSetting />);
  return { user, control: await screen.findByRole<HTMLButtonElement>("switch") };
}

test("what an administrator has locked is off, whatever the member had chosen", async () => {
  const { control } = await show({ locked_by: "member_off" });
  expect([control.ariaChecked, control.disabled]).toEqual(["false", true]);
  screen.getByText(t("lockedMember"));
});

test("a choice that can't be saved goes back to what holds", async () => {
  const { user, control } = await show({}, () => Promise.reject(new Error("offline")));
  await user.click(control);
  await screen.findByText(t("saveFailed"));
  expect(control.ariaChecked).toBe("true");
});

test("a choice that the service has taken stays, although nobody heard its answer", async () => {
  const { user, control } = await show({}, async (stored) => {
    stored.enabled = false;
    throw new TypeError("offline");
  });
  await user.click(control);
  await screen.findByText(t("saved"));
  expect(control.ariaChecked).toBe("false");
});

test("the choice that shows in the end is the one that the service has stored", async () => {
  const stored = { enabled: true, visible: true, effective: false, locked_by: "org_off" };
  const { user, control } = await show({}, async () => stored);
  await user.click(control);
  await screen.findByText(t("lockedOrg"));
});
