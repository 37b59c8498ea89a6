import { beforeAll, expect, test } from "vitest";
import { exampleId } from "../apps/local-service/src/store/ids";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { settingsMessagesJa } from "../apps/web/messages/ja/settings";
import { pressStart } from "./open-recording";
import { useApplication } from "./use-application";

const { adminInteraction, feedback, live, sessions } = commonMessagesJa;
const { assistant, personalLabels, personalTitle, navigation, templateScreens } = settingsMessagesJa;

const app = useApplication({ sound: true });
const button = (name: string) => app.page.getByRole("button", { name, exact: true });
const inState = (state: string) => app.page.locator(`[data-live-transport=${state}]`).waitFor();
const templateName = () => app.page.getByLabel(templateScreens.name, { exact: true });
const openTemplates = () =>
  app.page.evaluate(() => window.dispatchEvent(new Event("meeting:template-settings")));
const openActions = async () => {
  await openTemplates();
  await app.page
    .locator(`[data-template="personal:${exampleId("template", 1)}"] [aria-haspopup=menu]`)
    .click();
};
const editTemplate = async () => {
  await openActions();
  await app.page.getByRole("menuitem", { name: templateScreens.edit }).click();
};
const openAssistant = () =>
  app.page.evaluate(() => window.dispatchEvent(new Event("meeting:assistant-settings")));
const closeSettings = async () => {
  const settings = app.page.getByRole("dialog", { name: personalTitle });
  if (await settings.isVisible()) await app.page.keyboard.press("Escape");
  await settings.waitFor({ state: "detached" });
};

beforeAll(async () => {
  await button(sessions.startLive).first().click();
  await pressStart(app.page);
});

test("who writes a template hears that the microphone is gone, and goes on recording from there", async () => {
  const { page } = app;
  const { pactl } = await app.startSound();
  await editTemplate();
  await templateName().fill("週次");
  const microphone = (await pactl("list", "modules", "short")).match(/^(\d+)\tmodule-remap-source\t(.*)$/m);
  await pactl("unload-module", microphone?.[1] ?? "");
  const resume = page.locator("[data-floating-notice=error]").getByRole("button", { name: live.resume });
  await resume.waitFor();
  await page.keyboard.type("定例");
  await pactl("load-module", "module-remap-source", ...(microphone?.[2] ?? "").trim().split(" "));
  await resume.click();
  await inState("recording");
  await page.keyboard.type("会");
  expect(await templateName().inputValue()).toBe("週次定例会");
  await button(templateScreens.save).click();
  await templateName().waitFor({ state: "detached" });
  await closeSettings();
});

const editors = {
  "a template": {
    path: "templates/minutes/me/*",
    open: editTemplate,
    openAgain: openTemplates,
    field: templateName,
    save: templateScreens.save,
    closeRest: closeSettings,
    failed: navigation.notSaved.replace("{name}", "急ぎ").replace("{section}", personalLabels.templates),
  },
  "a question for the assistant": {
    path: "members/me/assistant-suggestions",
    async open() {
      await openAssistant();
      await button(assistant.add).click();
      await app.page.getByLabel(assistant.form.label).fill("要望");
    },
    openAgain: openAssistant,
    field: () => app.page.getByLabel(assistant.form.question),
    save: assistant.form.save,
    closeRest: closeSettings,
    failed: navigation.notSaved.replace("{name}", "要望").replace("{section}", personalLabels.assistant),
  },
  feedback: {
    path: "orgs/feedback",
    open: () => button(feedback.button).click(),
    openAgain: () => button(feedback.button).click(),
    field: () => app.page.getByLabel(feedback.bodyLabel, { exact: true }),
    save: feedback.send,
    closeRest: async () => {},
    failed: feedback.notSent,
  },
};

test.each(Object.entries(editors))(
  "%s can be closed while it is on its way, and is there again when it didn't arrive",
  async (_, editor) => {
    const { page } = app;
    await app.lever("fault", { path: editor.path, times: 99, delay_ms: 3000, status: 503 });
    await editor.open();
    await editor.field().fill("急ぎ");
    await button(editor.save).click();
    await page.keyboard.press("Escape");
    await editor.field().waitFor({ state: "detached" });
    await editor.closeRest();
    await button(live.pause).click();
    await inState("paused");
    await page.getByText(editor.failed).waitFor();
    await editor.openAgain();
    expect(await editor.field().inputValue()).toBe("急ぎ");
    await page.getByText(editor.failed).waitFor({ state: "detached" });

    await app.endFaults();
    await button(editor.save).click();
    await editor.field().waitFor({ state: "detached" });
    await editor.closeRest();
    await button(live.resume).first().click();
    await inState("recording");
  },
);

test("a template is deleted although nobody waited for it, at the second try", async () => {
  const name = "急ぎ";
  await app.lever("fault", { path: "templates/minutes/me/*", times: 99, delay_ms: 1000, status: 503 });
  await openActions();
  await app.page.getByRole("menuitem", { name: templateScreens.remove }).click();
  await button(templateScreens.deleteConfirm).click();
  await app.page.keyboard.press("Escape");
  await button(templateScreens.deleteConfirm).waitFor({ state: "detached" });
  await closeSettings();
  const failed = app.page.locator("[data-floating-notice]", {
    hasText: navigation.notDeleted.replace("{name}", name),
  });
  await failed.waitFor();
  await app.endFaults();
  await failed.getByRole("button", { name: adminInteraction.retry }).click();
  await app.page.getByText(templateScreens.deleted.replace("{name}", name)).waitFor();
});
