import type { Locator } from "playwright-core";
import { expect, test } from "vitest";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { settingsMessagesJa } from "../apps/web/messages/ja/settings";
import { useApplication } from "./use-application";

const { adminInteraction } = commonMessagesJa;
const { account, navigation, personalLabels, personalRecording, personalTitle } = settingsMessagesJa;

const app = useApplication();

const button = (name: string) => app.page.getByRole("button", { name, exact: true });
const dialog = () => app.page.getByRole("dialog", { name: personalTitle });
const path = "me/recording-preference";

/** Does something to the setting, and closes the settings at once. */
const visit = async <Result>(act: (setting: Locator) => Promise<Result>): Promise<Result> => {
  await button(account.title).click();
  await button(settingsMessagesJa.open).click();
  await dialog().getByRole("tab", { name: personalLabels.general }).click();
  const result = await act(dialog().getByRole("switch", { name: personalRecording.label }));
  await app.page.keyboard.press("Escape");
  await dialog().waitFor({ state: "detached" });
  return result;
};
const press = () => visit((setting) => setting.click());
const isOn = () => visit((setting) => setting.isChecked());

test("whoever has gone on reads what wasn't done, and does it from there", async () => {
  const before = await isOn();
  await app.lever("fault", { path, method: "PATCH", times: 1, delay_ms: 1000, status: 500 });
  await press();
  await app.page
    .getByText(adminInteraction.changeFailed.replace("{name}", personalRecording.label))
    .waitFor();
  expect(await isOn()).toBe(before);
  await button(adminInteraction.retry).click();
  await expect.poll(isOn).toBe(!before);
});

test("a window that is closed in the middle of a change says so, and closes once it is saved", async () => {
  await app.lever("fault", { path, method: "PATCH", times: 1, delay_ms: 4000 });
  const closed = app.page.waitForEvent("close");
  await press();
  await app.xdotool("key", "alt+F4");
  await app.page.getByRole("alertdialog").getByText(navigation.saving).waitFor();
  await closed;
});
