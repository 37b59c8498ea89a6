import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { EXAMPLE_PASSWORD } from "../apps/local-service/src/example/accounts";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { connectorsMessagesJa } from "../apps/web/messages/ja/connectors";
import { settingsMessagesJa } from "../apps/web/messages/ja/settings";
import { reloadPage } from "../workbench/application/reload-page";
import { pressStart } from "./open-recording";
import { useApplication } from "./use-application";

const { auth, adminInteraction, feedback, live, sessions } = commonMessagesJa;
const { account, navigation, personalLabels, personalTitle } = settingsMessagesJa;
const { personal: connecting } = connectorsMessagesJa;

const app = useApplication({ sound: true });

const dialog = () => app.page.getByRole("dialog", { name: personalTitle });
const button = (name: string) => app.page.getByRole("button", { name, exact: true });

const openSettings = async (section: keyof typeof personalLabels) => {
  if (!(await dialog().isVisible())) {
    await button(account.title).click();
    await button(settingsMessagesJa.open).click();
  }
  await dialog().getByRole("tab", { name: personalLabels[section] }).click();
};

const typePasswords = async (current: string, next: string) => {
  await dialog().getByLabel(account.currentPassword, { exact: true }).fill(current);
  await dialog().getByLabel(auth.newPassword, { exact: true }).fill(next);
  await dialog().getByLabel(auth.newPasswordConfirm, { exact: true }).fill(next);
};

test("a half typed password is asked about, and a recording below stays what is protected", async () => {
  const { page } = app;
  await button(sessions.startLive).first().click();
  await pressStart(page);
  await openSettings("general");
  await button(account.changePassword).click();
  await typePasswords("x", "ame-no-hi-no-kasa");

  await page.keyboard.press("Escape");
  const question = page.getByRole("alertdialog");
  await question.getByText(navigation.unsaved).waitFor();
  await question.getByRole("button", { name: adminInteraction.cancel }).click();
  expect(await dialog().getByLabel(auth.newPassword, { exact: true }).inputValue()).not.toBe("");

  await app.xdotool("key", "alt+F4");
  await button(live.lifecycle.stay).click();
  await page.keyboard.press("Escape");
  await button(adminInteraction.discardConfirm).click();
  await dialog().waitFor({ state: "detached" });
  expect(await page.locator("[data-live-transport=recording]").count()).toBe(1);
  await page.locator("[data-live-transport]").getByRole("button", { name: live.stop, exact: true }).click();
  await page.waitForURL("**#/ja/meetings/*/review");
});

test("a password is changed, and a guessable or wrong one is explained beside its field", async () => {
  await openSettings("general");
  await button(account.changePassword).click();
  const submit = () => button(account.changePassword).click();
  await typePasswords("wrong-password", "12345678");
  await dialog().getByText(auth.passwordGuessableSequence).waitFor();
  await typePasswords("wrong-password", "ame-no-hi-no-kasa");
  await submit();
  await dialog().getByText(account.currentPasswordIncorrect).waitFor();
  await typePasswords(EXAMPLE_PASSWORD, "misaki-sato");
  await submit();
  await dialog().getByText(auth.passwordGuessableAccount).waitFor();
  await typePasswords(EXAMPLE_PASSWORD, "ame-no-hi-no-kasa");
  await submit();
  await dialog().getByText(account.passwordChanged).waitFor();
});

test("an account is connected in the browser, also after that was broken off", async () => {
  const { systemBrowser } = app;
  await openSettings("connectors");
  const row = (name: string) => dialog().getByRole("listitem").filter({ hasText: name });
  const pressIn = (name: string, text: string) =>
    row(name)
      .getByRole("button", { name: new RegExp(`^${text}`) })
      .first()
      .click();
  const decide = (choice: (page: Page) => Promise<unknown>) => systemBrowser.visit(choice);

  await pressIn("Jira", connecting.disconnect);
  await row("Jira").getByRole("button", { name: connecting.disconnect, exact: true }).click();
  await dialog().getByText(connectorsMessagesJa.saved).waitFor();

  await pressIn("Jira", connecting.addAccount);
  await decide((page) => page.locator("button[name=refuse]").click());
  await dialog().getByText(connecting.consentCancelled).waitFor();

  // Somebody closes the browser: nobody hears of it, and another service can be connected all the same.
  await pressIn("Jira", connecting.addAccount);
  await systemBrowser.nextAddress();
  await pressIn("Dropbox", connecting.addAccount);
  await decide((page) => page.locator("button[name=approve]").click());
  await row("Dropbox").getByText(connectorsMessagesJa.connected).waitFor();

  await pressIn("Jira", connecting.addAccount);
  await decide((page) => page.getByRole("button", { name: "komorebi-support.atlassian.net" }).click());
  await row("Jira").getByText("komorebi-support.atlassian.net").waitFor();

  await pressIn("Backlog", connecting.disconnect);
  await row("Backlog").getByRole("button", { name: connecting.disconnect, exact: true }).click();
  await pressIn("Backlog", connecting.addAccount);
  await app.page.getByLabel(connecting.backlogAddress).fill("https://Komorebi.backlog.com/view/KMR-1");
  await button(connecting.consentBacklog).click();
  await decide((page) => page.locator("button[name=approve]").click());
  await row("Backlog").getByText(connectorsMessagesJa.connected).waitFor();
  await app.page.keyboard.press("Escape");
  await dialog().waitFor({ state: "detached" });
});

test("feedback is still there after it was closed, and arrives with its picture", async () => {
  const { page } = app;
  const field = page.getByLabel(feedback.bodyLabel, { exact: true });
  await button(feedback.button).click();
  await field.fill("フォルダごとに色を付けたい");
  const picture = { name: "a.png", mimeType: "image/png", buffer: await page.screenshot() };
  await page.locator("input[type=file]").setInputFiles(picture);
  await page.getByAltText(feedback.imageAlt.replace("{n}", "1")).waitFor();
  await page.keyboard.press("Escape");
  await field.waitFor({ state: "detached" });
  await reloadPage(page);
  await button(feedback.button).click();
  await page.getByAltText(feedback.imageAlt.replace("{n}", "1")).waitFor();
  await button(feedback.categories.improvement).click();
  await button(feedback.send).click();
  await page.getByText(feedback.sent).waitFor();
  const arrived = await fetch(`${app.service}/_control/feedback`).then((answer) => answer.json());
  expect(arrived).toMatchObject([
    {
      body: "フォルダごとに色を付けたい",
      category: "improvement",
      page_path: expect.stringMatching(/^\/ja\/meetings\/.*\/review$/),
      images: [{ type: "image/webp" }],
    },
  ]);
});
