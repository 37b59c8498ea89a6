import type { MinutesTemplateCatalog } from "@rurove/api-client/resources/templates";
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { FOLDERS } from "../apps/local-service/src/example/folders";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { orgAdminMessagesJa } from "../apps/web/messages/ja/org-admin";
import { settingsMessagesJa } from "../apps/web/messages/ja/settings";
import { openPage } from "../workbench/application/open-page";
import { reloadPage } from "../workbench/application/reload-page";
import { MAIN_ACCOUNT, signIn } from "../workbench/application/sign-in";
import { installPageCalls, readService } from "./page-calls";
import { useDesk } from "./use-application";

const desk = useDesk();

const signOut = async (page: Page) => {
  await page.getByRole("button", { name: settingsMessagesJa.account.title }).click();
  await page.getByRole("button", { name: settingsMessagesJa.account.signOut }).click();
  await page.locator("input[type=email]").waitFor();
};

test("a member signs in, stays signed in over a restart, signs out, and comes back through the browser", async () => {
  const first = await desk.open();
  await first.page.locator("input[type=email]").fill(MAIN_ACCOUNT);
  await first.page.locator("input[type=password]").fill("wrong-password");
  await first.page.keyboard.press("Enter");
  await first.page.getByRole("alert").waitFor();
  await signIn(first.page);
  await first.page.waitForURL("**/index.html#/ja/meetings");
  expect(await first.quit()).toBe(0);

  const second = await desk.open();
  const navigation = second.page.getByRole("link", { name: commonMessagesJa.nav.meetings, exact: true });
  await navigation.waitFor();
  await signOut(second.page);

  await second.page.getByRole("button", { name: /Google/ }).click();
  await desk.systemBrowser.visit((page) => page.getByRole("button").first().click());
  await navigation.waitFor();
  expect(await second.quit()).toBe(0);
});

test("a member whose suspension is lifted goes on as soon as they turn to the window", async () => {
  const { page, quit } = await desk.open();
  const email = MAIN_ACCOUNT;
  await page.getByRole("row").first().waitFor();
  await desk.lever("member", { email, membership: "suspended" });
  await openPage(page, "items");
  const blocked = page.getByText(orgAdminMessagesJa.gate.suspendedTitle);
  await blocked.waitFor();
  await reloadPage(page);
  await blocked.waitFor();
  await desk.lever("member", { email, membership: "active" });
  await page.evaluate(`window.dispatchEvent(new Event("focus"))`);
  await blocked.waitFor({ state: "hidden" });
  await openPage(page, "meetings");
  await page.getByRole("row").first().waitFor();
  expect(await quit()).toBe(0);
});

test("a member who is given a seat can record as soon as they turn to the window", async () => {
  const { page, quit } = await desk.open();
  await page.getByRole("row").first().waitFor();
  await desk.lever("member", { email: MAIN_ACCOUNT, seat: false });
  await openPage(page, "meetings/new");
  const start = page.locator("[role=dialog] [data-audio-start]");
  await page.getByText(commonMessagesJa.live.seatRequired).first().waitFor();
  expect(await start.isEnabled()).toBe(false);
  await desk.lever("member", { email: MAIN_ACCOUNT, seat: true });
  await page.evaluate(`window.dispatchEvent(new Event("focus"))`);
  await expect.poll(() => start.isEnabled()).toBe(true);
  expect(await quit()).toBe(0);
});

test("whoever signs in next finds nothing of the member before him, not even on the way back", async () => {
  const { page, quit } = await desk.open();
  const { nav, sessions } = commonMessagesJa;
  const meetings = page.getByRole("row");
  await meetings.nth(1).waitFor();
  await page.getByRole("button", { name: sessions.filtersLabel }).click();
  await page.getByPlaceholder(sessions.searchPlaceholder).fill("私だけの言葉");
  await expect.poll(() => meetings.nth(1).isVisible()).toBe(false);
  await page.getByRole("link", { name: nav.projects, exact: true }).click();
  await page.waitForURL("**/folders");
  await desk.lever("session", { email: MAIN_ACCOUNT, do: "expire" });
  await openPage(page, "items");
  await signIn(page, "kenta.suzuki@komorebi.example");
  await page.waitForURL("**/meetings");
  for (const path of ["items", "folders", "meetings"]) {
    await page.goBack();
    await page.waitForURL(`**/${path}`);
  }
  await meetings.nth(1).waitFor();
  expect(await quit()).toBe(0);
});

test("what one member has chosen is never sent again in the name of the next", async () => {
  const { page, quit } = await desk.open();
  const { account, open, personalTitle } = settingsMessagesJa;
  const choice = { method: "PATCH", path: "templates/minutes/me/default" };
  await page.getByRole("button", { name: account.title }).click();
  await page.getByRole("button", { name: open, exact: true }).click();
  const settings = page.getByRole("dialog", { name: personalTitle });
  await desk.lever("fault", { ...choice, delay_ms: 3000, cut: "before" });
  await settings.getByText(commonMessagesJa.live.preset.sales_meeting, { exact: true }).click();
  await page.keyboard.press("Escape");
  await settings.waitFor({ state: "detached" });
  await signOut(page);
  await signIn(page, MAIN_ACCOUNT);
  await installPageCalls(page);
  const isLost = async () =>
    (await desk.requests()).some(
      ({ method, path, status }) => method === choice.method && path.endsWith(choice.path) && status !== null,
    );
  await expect.poll(isLost).toBe(true);
  const { defaults }: MinutesTemplateCatalog = await readService(page, "GET", "templates/minutes");
  expect(defaults.user.preset).toBeNull();
  expect(await quit()).toBe(0);
});

test("whoever signs in again is where he was, and somebody else at his own meetings", async () => {
  const { page, quit } = await desk.open();
  const { members } = commonMessagesJa.projects.tab;
  const openTab = page.getByRole("tab", { name: members, selected: true });
  const loseSession = async () => {
    await desk.lever("session", { email: MAIN_ACCOUNT, do: "expire" });
    await page.evaluate(`window.dispatchEvent(new Event("focus"))`);
  };
  await openPage(page, `folders/${FOLDERS.portal}`);
  await page.getByRole("tab", { name: members }).click();
  await openTab.waitFor();
  await loseSession();
  await signIn(page, MAIN_ACCOUNT);
  await openTab.waitFor();
  await loseSession();
  await signIn(page, "emma.clarke@larkfield.example");
  await page.waitForURL("**/meetings");
  expect(await quit()).toBe(0);
});
