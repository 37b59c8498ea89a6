import type { ProjectDetail } from "@rurove/api-client/resources/projects";
import { beforeAll, expect, test } from "vitest";
import { exampleId } from "../apps/local-service/src/store/ids";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { connectorsMessagesJa } from "../apps/web/messages/ja/connectors";
import { orgAdminMessagesJa } from "../apps/web/messages/ja/org-admin";
import { openPage } from "../workbench/application/open-page";
import { MAIN_ACCOUNT, signIn } from "../workbench/application/sign-in";
import { installPageCalls, readService } from "./page-calls";
import { useApplication } from "./use-application";

const app = useApplication();
beforeAll(() => installPageCalls(app.page));

const { projects: text, pageStatus, adminInteraction, items, nav } = commonMessagesJa;
const button = (name: string) => app.page.getByRole("button", { name, exact: true });
const tab = (name: string) => app.page.getByRole("tab", { name, exact: true });
const folder = (n: number) => exampleId("folder", n);
const stored = (n: number): Promise<ProjectDetail> => readService(app.page, "GET", `projects/${folder(n)}`);

test("a folder whose answer got lost is there once, and begins its first meeting", async () => {
  await openPage(app.page, "folders");
  await button(text.create).click();
  await app.lever("fault", { method: "POST", path: "projects", cut: "after" });
  await app.page.getByLabel(text.nameLabel).fill("週次レビュー");
  await app.page.keyboard.press("Enter");
  await app.page.getByLabel(text.nameLabel).waitFor({ state: "hidden" });
  const link = app.page.getByRole("link", { name: "週次レビュー", exact: true });
  expect(await link.count()).toBe(1);

  await link.click();
  await tab(text.tab.members).click();
  await app.page.getByRole("combobox", { name: text.addMember }).fill("suzuki");
  await app.page.keyboard.press("ArrowDown");
  await app.page.keyboard.press("Enter");
  await app.page.keyboard.press("Enter");
  await expect.poll(() => app.page.getByRole("row", { name: "鈴木 健太" }).count()).toBe(1);
  await tab(text.tab.overview).click();
  await app.page.getByRole("link", { name: text.startMeeting }).click();
  await app.page
    .getByText(/^週次レビュー — /)
    .first()
    .waitFor();
});

test("half the name of a new folder outlives the session, and is given up only by whoever agrees", async () => {
  const field = app.page.getByLabel(text.nameLabel);
  await openPage(app.page, "folders");
  await button(text.create).click();
  await field.fill("週次レ");
  await app.lever("session", { email: MAIN_ACCOUNT, do: "expire" });
  await app.page.evaluate(() => window.dispatchEvent(new Event("focus")));
  await signIn(app.page);
  await installPageCalls(app.page);
  await expect.poll(() => field.inputValue()).toBe("週次レ");
  // It had opened by itself for that, and stays for whoever begins anew.
  await field.fill("");
  await field.fill("週次レ");

  const leave = () => app.page.getByRole("link", { name: nav.items, exact: true }).click();
  const question = app.page.getByRole("alertdialog");
  await leave();
  await question.getByRole("button", { name: adminInteraction.cancel }).click();
  expect(await field.inputValue()).toBe("週次レ");
  await leave();
  await question.getByRole("button", { name: adminInteraction.discardConfirm }).click();
  await app.page.getByRole("heading", { name: items.title, level: 1 }).waitFor();
  await openPage(app.page, "folders");
  await button(text.create).click();
  expect(await field.inputValue()).toBe("");
});

test("of colours that are tried quickly the last is stored; Back finds the tab that was open", async () => {
  await openPage(app.page, `folders/${folder(2)}`);
  await app.lever("fault", { method: "PUT", path: "projects/*/color", delay_ms: 500 });
  for (const name of ["red", "green", "pink"] as const) await button(text.color.names[name]).click();
  expect(await button(text.color.names.pink).getAttribute("aria-pressed")).toBe("true");
  await expect.poll(async () => (await stored(2)).color).toBe("pink");

  await app.lever("fault", { method: "PUT", path: "projects/*/color", status: 500 });
  await button(text.color.names.blue).click();
  await app.page.getByText(text.color.saveFailed).waitFor();
  expect(await button(text.color.names.pink).getAttribute("aria-pressed")).toBe("true");

  await tab(text.tab.members).click();
  await openPage(app.page, "items");
  await app.page.getByRole("heading", { name: items.title, level: 1 }).waitFor();
  await app.page.goBack();
  await app.page.getByRole("row", { name: "鈴木 健太" }).waitFor();
});

test("who has left meanwhile can't be made the owner, and is no longer offered", async () => {
  const { folderOwner } = orgAdminMessagesJa;
  await openPage(app.page, `folders/${folder(2)}?tab=members`);
  await button(folderOwner.change).click();
  const dialog = app.page.getByRole("dialog");
  const leaver = dialog.getByRole("option", { name: "sho.kato" });
  await dialog.getByLabel(folderOwner.newOwner).selectOption(await leaver.getAttribute("value"));
  await app.lever("member", { email: "sho.kato@komorebi.example", membership: "removed" });
  await dialog.getByRole("button", { name: folderOwner.confirm }).click();
  await dialog.getByText(folderOwner.refusals.not_active.replace("{name}", "加藤 翔")).waitFor();
  await leaver.waitFor({ state: "detached" });
  await dialog.getByRole("button", { name: adminInteraction.cancel }).click();
});

test("what was sent says from which meeting; tried again it opens, and the keyboard is at its title", async () => {
  await openPage(app.page, `folders/${folder(2)}?tab=history`);
  const minutes = app.page.getByRole("row", { name: connectorsMessagesJa.minutesDelivery });
  await minutes.getByRole("link", { name: "第8回 定例会" }).first().waitFor();
  await button(connectorsMessagesJa.retry).first().click();
  await app.page.getByText(connectorsMessagesJa.retrySucceeded).waitFor();
  const title = app.page.locator("[data-delivery]:focus");
  expect(await title.getAttribute("aria-expanded")).toBe("true");
});

test("a folder that somebody else has removed meanwhile gives way as soon as one turns to it", async () => {
  await openPage(app.page, `folders/${folder(5)}`);
  await button(text.color.names.red).waitFor();
  await readService(app.page, "DELETE", `projects/${folder(5)}`);
  await button(text.color.names.red).click();
  await app.page.getByText(pageStatus.notFoundTitle).waitFor();
});

test("who no longer owns a folder reads who does, and can copy what he was writing for it", async () => {
  const { background } = text;
  await openPage(app.page, `folders/${folder(3)}`);
  await button(background.write).click();
  await app.page.getByRole("textbox", { name: background.title }).fill("棚の配置");
  await readService(app.page, "PUT", `projects/${folder(3)}/owner`, { user_id: exampleId("user", 2) });
  await button(background.save).click();
  await app.page.getByText(text.ownerChanged.replace("{name}", "田中 由美")).waitFor();
  await app.page.getByText(background.cannotSave).waitFor();
  await app.page.getByText("棚の配置", { exact: true }).waitFor();
  await button(adminInteraction.discardConfirm).click();
  expect(await button(background.save).count()).toBe(0);
});
