import { once } from "node:events";
import { cp, readFile } from "node:fs/promises";
import { join } from "node:path";
import { build } from "esbuild";
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { commonMessagesEn } from "../apps/web/messages/en/common";
import { settingsMessagesEn } from "../apps/web/messages/en/settings";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { settingsMessagesJa } from "../apps/web/messages/ja/settings";
import { BUILT } from "../workbench/application/build";
import { openPage } from "../workbench/application/open-page";
import { signIn } from "../workbench/application/sign-in";
import { useApplication } from "./use-application";

const { live, nav, review, sessions } = commonMessagesJa;
const { account } = settingsMessagesJa;

const app = useApplication({ account: null, sound: true });

const startRecording = async (page: Page) => {
  await page.getByRole("button", { name: sessions.startLive }).first().click();
  await page.locator("[role=dialog] [data-audio-start]").click();
  await page.locator("[data-live-transport=recording]").waitFor();
};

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
  await startRecording(page);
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

test("another language ends a recording only when the member agrees, and takes nothing that is typed afterwards", async () => {
  const { page } = app;
  const button = (name: string) => page.getByRole("button", { name, exact: true });
  const change = async (texts: typeof settingsMessagesJa | typeof settingsMessagesEn, to: string) => {
    await button(texts.account.title).click();
    await page.getByLabel(texts.localeLabel, { exact: true }).selectOption(to);
  };
  await openPage(page, "meetings");
  await startRecording(page);
  await page.locator("[data-transcript-line]").first().waitFor();
  await change(settingsMessagesJa, "en");
  await button(live.lifecycle.stay).click();
  expect(await page.locator("[data-live-transport=recording]").count()).toBe(1);
  await change(settingsMessagesJa, "en");
  await button(live.lifecycle.stopForLanguage).click();
  await page.waitForURL("**#/en/meetings/*/review");

  await change(settingsMessagesEn, "ja");
  await openPage(page, "meetings");
  await startRecording(page);
  await page.locator("[data-transcript-line]").first().waitFor();
  await page.locator("[data-live-transport]").getByRole("button", { name: live.stop, exact: true }).click();
  await page.waitForURL("**#/ja/meetings/*/review");
  await page.getByLabel(review.postStop.context).fill("FX-2");
  await change(settingsMessagesJa, "en");
  await page.waitForURL("**#/en/meetings/*/review");
  expect(await page.getByLabel(commonMessagesEn.review.postStop.context).inputValue()).toBe("FX-2");
});

const buildForMac = async (folder: string) => {
  await cp(BUILT, folder, { recursive: true });
  await build({
    entryPoints: [join(import.meta.dirname, "../apps/desktop/src/main/index.ts")],
    outfile: join(folder, "main/shell.js"),
    allowOverwrite: true,
    bundle: true,
    platform: "node",
    external: ["electron"],
    plugins: [
      {
        name: "mac",
        setup({ onResolve }) {
          onResolve({ filter: /^\.\/desktop-updater$/ }, () => ({
            path: join(import.meta.dirname, "mac-updater.ts"),
          }));
        },
      },
    ],
  });
  return folder;
};

test("a new version is installed over a recording only when its member agrees, and then it is", async () => {
  const installed = join(app.folder, "installed");
  const { page, process } = await app.open({
    built: await buildForMac(join(app.folder, "mac")),
    profile: join(app.folder, "mac-profile"),
    env: { INSTALLED_VERSION: installed },
  });
  /** The menu's fourth item: looks for a new version, and installs the one that was found. */
  const update = async () => {
    await page.keyboard.press("Alt");
    await page.waitForFunction(() => !document.body.contains(document.activeElement));
    for (const key of ["ArrowDown", "ArrowDown", "ArrowDown", "Enter"]) await page.keyboard.press(key);
  };
  await signIn(page);
  await update();
  await startRecording(page);

  await update();
  await page.getByRole("button", { name: live.lifecycle.stay }).click();
  expect(await page.locator("[data-live-transport=recording]").count()).toBe(1);

  await update();
  const ended = once(process, "exit");
  await page.getByRole("button", { name: live.lifecycle.stopLeave }).click();
  await ended;
  expect(await readFile(installed, "utf8")).toBe("99.0.0");
});
