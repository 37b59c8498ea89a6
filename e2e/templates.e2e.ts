import type { MinutesTemplate } from "@rurove/api-client/resources/templates";
import { beforeAll, beforeEach, expect, test } from "vitest";
import { exampleId } from "../apps/local-service/src/store/ids";
import { settingsMessagesJa } from "../apps/web/messages/ja/settings";
import { installPageCalls, readService } from "./page-calls";
import { useApplication } from "./use-application";

const {
  templateOutline: outline,
  templateScreens: text,
  templateWorkbench: workbench,
  personalMinutes,
} = settingsMessagesJa;
const app = useApplication();
beforeAll(() => installPageCalls(app.page));
beforeEach(async () => {
  await app.page.evaluate(() => window.dispatchEvent(new Event("meeting:template-settings")));
  await app.page.getByRole("radiogroup", { name: personalMinutes.templatesTitle }).waitFor();
});

const button = (name: string) => app.page.getByRole("button", { name, exact: true });
const own = (): Promise<MinutesTemplate[]> => readService(app.page, "GET", "templates/minutes/me");
const edit = async (name: string) => {
  await button(text.more.replace("{name}", name)).click();
  await app.page.getByRole("menuitem", { name: text.edit }).click();
};

test("a press in the sample leads to its field, each key shows there, and nothing else in the template changes", async () => {
  const { page } = app;
  const before = (await own()).find(({ id }) => id === exampleId("template", 1));
  await edit(before?.name ?? "");
  const sample = page.getByRole("region", { name: outline.preview });
  await sample.getByText("前回からの進捗").click();
  await expect
    .poll(() => page.evaluate(() => (document.activeElement as HTMLInputElement).value))
    .toBe("前回からの進捗");

  await button(outline.addLiteral).first().click();
  await page.keyboard.type("## 進行表は、いつもの場所です。");
  await sample.getByText("＃＃ 進行表は、いつもの場所です。").waitFor();
  await button(text.save).click();
  await page.getByText(text.saved.replace("{name}", before?.name ?? "")).waitFor();

  const after = (await own()).find(({ id }) => id === before?.id);
  const added = "＃＃ 進行表は、いつもの場所です。\n";
  expect(after?.content).toBe(before?.content.replace("## 決定事項", `${added}## 決定事項`));
  await edit(before?.name ?? "");
  expect(await page.getByLabel(outline.literal).inputValue()).toBe(added.trim());
  await button(workbench.close).last().click();
});

test("last month's minutes become a template, which new minutes begin with", async () => {
  const { page } = app;
  await page.getByText(text.me.createCard).click();
  await page.getByRole("button", { name: text.me.fromFile.title }).click();
  const notes = "購買会議\n■前回の確認\n|項目|担当|結果|\n■決まったこと\n・発注は来週にする。\n";
  await page
    .locator("input[type=file]")
    .setInputFiles({ name: "購買会議_9月.txt", mimeType: "text/plain", buffer: Buffer.from(notes) });
  await button(text.create.analyze).click();
  await page.getByRole("region", { name: outline.preview }).getByText("決まったこと").waitFor();
  expect(await page.getByLabel(text.name).inputValue()).toBe("購買会議 9月");
  await button(text.save).click();
  await button(text.me.useThis).click();
  await page.getByText(text.me.picked.replace("{name}", "購買会議 9月")).waitFor();

  const [made] = await own();
  expect(made?.content).toContain('"columns":["項目","担当","結果"]');
  const { defaults } = await readService(page, "GET", "templates/minutes");
  expect(defaults.user.personal_template_id).toBe(made?.id);
});
