import { expect, test } from "vitest";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { settingsMessagesJa } from "../apps/web/messages/ja/settings";
import { signIn } from "../workbench/application/sign-in";
import { useApplication } from "./use-application";

const { live, nav, sessions } = commonMessagesJa;
const { account } = settingsMessagesJa;

const app = useApplication({ account: null, sound: true });

test("nobody signs out, changes the organisation or goes elsewhere over a recording without being asked", async () => {
  const { page } = app;
  const button = (name: string) => page.getByRole("button", { name, exact: true });
  const recording = page.locator("[data-live-transport=recording]");
  const fromMenu = async (name: string) => {
    const item = page.getByRole("button", { name });
    // After a refused sign-out the menu is still open.
    if (!(await item.isVisible())) await button(account.title).click();
    await item.click();
  };
  // Somebody who is in two organisations
  const signedIn = signIn(page, "naoto.takahashi@komorebi.example");
  await page.getByRole("button", { name: "株式会社こもれび製作所" }).click();
  await signedIn;
  await page.getByRole("button", { name: sessions.startLive }).first().click();
  await page.locator("[role=dialog] [data-audio-start]").click();
  await recording.waitFor();
  await page.locator("[data-transcript-line]").first().waitFor();

  for (const leave of [
    () => fromMenu(account.signOut),
    () => fromMenu(account.switchOrganization),
    () => page.getByRole("link", { name: nav.meetings, exact: true }).click(),
  ]) {
    await leave();
    await button(live.lifecycle.stay).click();
    expect(await recording.count()).toBe(1);
  }

  await fromMenu(account.switchOrganization);
  await button(live.lifecycle.stopLeave).click();
  await page.waitForURL(/select-organization/);
  expect(await recording.count()).toBe(0);
});
