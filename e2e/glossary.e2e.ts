import type { GlossaryTerm } from "@rurove/api-client/resources/glossary";
import { expect, test } from "vitest";
import { exampleId } from "../apps/local-service/src/store/ids";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { settingsMessagesJa } from "../apps/web/messages/ja/settings";
import { reloadPage } from "../workbench/application/reload-page";
import { installPageCalls, readService } from "./page-calls";
import { useApplication } from "./use-application";

const { glossary: text, adminInteraction } = commonMessagesJa;
const app = useApplication();
const ownTerms = async (): Promise<GlossaryTerm[]> => {
  const { terms }: { terms: GlossaryTerm[] } = await readService(app.page, "GET", "glossary/me");
  return terms.filter(({ scope }) => scope === "user");
};

const open = async () => {
  await app.page.getByRole("navigation").first().waitFor();
  await app.page.evaluate(() => window.dispatchEvent(new Event("meeting:settings-open")));
  await app.page.getByRole("tab", { name: settingsMessagesJa.personalLabels.glossary }).click();
};

test("terms are typed one after the other while the connection fails, and a deleted one comes back", async () => {
  const { page } = app;
  await installPageCalls(page);
  const own = async () => (await ownTerms()).map(({ term }) => term);
  const before = await own();
  await open();
  const field = page.getByRole("textbox", { name: text.fieldTerm, exact: true });
  await page.getByRole("columnheader", { name: text.columnReading }).waitFor();

  await app.lever("fault", { method: "POST", path: "glossary/me", cut: "after", times: 2 });
  await field.click();
  await page.keyboard.type("検査治具\n限度見本\n検査票\n", { delay: 5 });
  await expect.poll(own).toEqual([...before, "検査治具", "限度見本", "検査票"]);

  const row = page.getByRole("row", { name: "検査票" });
  await row.getByRole("button", { name: text.delete }).click();
  await expect.poll(own).toEqual([...before, "検査治具", "限度見本"]);
  await page.getByRole("button", { name: adminInteraction.undo }).click();
  await row.waitFor();
  expect(await own()).toEqual([...before, "検査治具", "限度見本", "検査票"]);

  // Nobody is asked about a term that is half typed: it waits here.
  await field.fill("段取");
  await page.keyboard.press("Escape");
  await field.waitFor({ state: "hidden" });
  await open();
  await expect.poll(() => field.inputValue()).toBe("段取");
});

test("nothing takes the place of what is half typed without a question, and a save goes on", async () => {
  const { page } = app;
  await reloadPage(page);
  await installPageCalls(page);
  await open();
  const [first, second] = await ownTerms();
  const edit = (term?: GlossaryTerm) =>
    page.locator(`[data-entry="${term?.id}"]`).getByRole("button", { name: text.edit }).click();
  const description = page.getByRole("row").getByLabel(text.fieldDescription);
  const question = page.getByRole("alertdialog");
  const keep = () => question.getByRole("button", { name: adminInteraction.discardKeep }).click();

  await edit(first);
  await description.fill("保存中の説明");
  await app.lever("fault", { method: "PATCH", path: "glossary/*", delay_ms: 1000 });
  await description.press("Enter");
  await edit(second);
  await description.fill("途中の説明");
  await expect.poll(async () => (await ownTerms())[0]?.description).toBe("保存中の説明");
  await edit(first);
  await keep();

  const field = page.getByRole("textbox", { name: text.fieldTerm, exact: true }).first();
  await field.fill(first?.term ?? "");
  await page.getByRole("button", { name: text.editExisting }).click();
  await keep();
  expect(await description.inputValue()).toBe("途中の説明");

  await app.lever("fault", { method: "POST", path: "glossary/me", status: 422 });
  await field.fill("断られる用語");
  await field.press("Enter");
  await field.fill("次の用語");
  const refusal = page.locator("div", { has: page.getByRole("alert"), hasText: "断られる用語" }).last();
  await refusal.getByRole("button", { name: text.edit }).click();
  await keep();
  expect(await field.inputValue()).toBe("次の用語");
  await refusal.getByRole("button", { name: text.edit }).click();
  await question.getByRole("button", { name: adminInteraction.discardConfirm }).click();
  await expect.poll(() => field.inputValue()).toBe("断られる用語");
  expect(await description.inputValue()).toBe("途中の説明");
  await description.press("Escape");
});

test("what is typed into a term that is deleted elsewhere waits where new ones are typed", async () => {
  const { page } = app;
  await reloadPage(page);
  await installPageCalls(page);
  await open();
  const field = page.getByRole("textbox", { name: text.fieldTerm, exact: true }).first();
  await field.fill("");
  const row = page.getByRole("row", { name: "昼礼" });
  await row.getByRole("button", { name: text.edit }).click();
  await page.getByRole("row").getByLabel(text.fieldDescription).fill("毎日の十分");
  await readService(page, "DELETE", `glossary/${exampleId("term", 5)}`);
  await reloadPage(page);
  await open();
  await expect.poll(() => field.inputValue()).toBe("昼礼");
  expect(await page.getByLabel(text.fieldDescription).first().inputValue()).toBe("毎日の十分");
});
