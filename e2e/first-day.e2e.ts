import { expect, test } from "vitest";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { orgAdminMessagesJa } from "../apps/web/messages/ja/org-admin";
import { tourMessagesJa as tour } from "../apps/web/messages/ja/tour";
import { openPage } from "../workbench/application/open-page";
import { reloadPage } from "../workbench/application/reload-page";
import { useApplication } from "./use-application";

const { nav } = commonMessagesJa;
const app = useApplication({ account: "yumi.tanaka@komorebi.example" });

const button = (name: string) => app.page.getByRole("button", { name, exact: true }).last();
const step = (title: string) => app.page.getByRole("dialog", { name: title, exact: true });

test("a new member is shown round once, after everything else has been said", async () => {
  await app.page.getByRole("dialog").waitFor();
  expect(await button(tour.start).count()).toBe(0);
  await button(orgAdminMessagesJa.welcome.later).click();
  await button(tour.start).waitFor();

  // Whoever leaves a field hasn't answered the invitation.
  await openPage(app.page, "items");
  const search = app.page.locator("main input[type=search]");
  await search.fill("設備");
  await search.press("Escape");
  await expect.poll(() => search.inputValue()).toBe("");

  await button(tour.start).click();
  await step(nav.meetings).waitFor();
  await button(tour.next).click();
  await step(nav.items).waitFor();

  // An interrupted tour goes on, on its page.
  await reloadPage(app.page);
  await step(nav.items).waitFor();
  await button(tour.next).click();
  await step(nav.projects).waitFor();
  await button(tour.done).click();
  await step(tour.welcomeTitle).waitFor();
  await button(tour.home).click();
  await app.page.waitForURL("**/index.html#/ja/meetings");

  await reloadPage(app.page);
  await app.page.getByRole("row").first().waitFor();
  await app.page.waitForTimeout(500);
  expect(await button(tour.start).count()).toBe(0);
});

test("a link brings the tour back, and Escape ends it", async () => {
  await openPage(app.page, "meetings?tour=app");
  await step(nav.meetings).waitFor();
  await expect.poll(() => app.page.evaluate(() => location.hash)).toBe("#/ja/meetings");
  // It goes on like the first one, though that was answered long ago.
  await reloadPage(app.page);
  await step(nav.meetings).waitFor();
  await app.page.keyboard.press("Escape");
  await expect.poll(() => step(nav.meetings).count()).toBe(0);
  await expect
    .poll(() => app.page.evaluate(() => document.activeElement?.getAttribute("aria-label")))
    .toBe(nav.meetings);
});
