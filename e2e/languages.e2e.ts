import { cp, readdir, rm } from "node:fs/promises";
import { join } from "node:path";
import { expect, test } from "vitest";
import { commonMessagesEn } from "../apps/web/messages/en/common";
import { settingsMessagesEn } from "../apps/web/messages/en/settings";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { settingsMessagesJa } from "../apps/web/messages/ja/settings";
import { BUILT } from "../workbench/application/build";
import { openPage } from "../workbench/application/open-page";
import { signIn } from "../workbench/application/sign-in";
import { useDesk } from "./use-application";

const LINK = "https://meet.google.com/hzk-wqrn-dvt";
const desk = useDesk();

test("the language changes in the middle of a form; one that can't be loaded leaves the page as it is", async () => {
  const built = join(desk.folder, "built");
  await cp(BUILT, built, { recursive: true });
  const { page, quit } = await desk.open({ built });
  await signIn(page);
  await openPage(page, "meetings/new?source=meeting-bot");
  await page.getByLabel(commonMessagesJa.meetingBot.link).fill(LINK);
  await page.getByRole("button", { name: settingsMessagesJa.account.title }).click();
  await page.getByLabel(settingsMessagesJa.localeLabel, { exact: true }).selectOption("en");
  const link = page.getByLabel(commonMessagesEn.meetingBot.link);
  await expect.poll(() => link.inputValue()).toBe(LINK);

  // An update may have replaced the files under a running application.
  const scripts = join(built, "pages/scripts");
  for (const name of await readdir(scripts)) if (name.startsWith("vi-")) await rm(join(scripts, name));
  await page.getByRole("button", { name: settingsMessagesEn.account.title }).click();
  await page.getByLabel(settingsMessagesEn.localeLabel, { exact: true }).selectOption("vi");
  await page.getByText(settingsMessagesEn.localeFailed).waitFor();
  await page.waitForURL("**#/en/meetings/new?source=meeting-bot");
  expect(await link.inputValue()).toBe(LINK);
  await link.fill("");
  expect(await quit()).toBe(0);
});
