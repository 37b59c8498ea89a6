import type { Locator } from "playwright-core";
import { expect, test } from "vitest";
import { exampleId } from "../apps/local-service/src/store/ids";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { openPage } from "../workbench/application/open-page";
import { cutOffControls } from "./cut-off-controls";
import { MAIN_PAGES } from "./main-pages";
import { pressStart } from "./open-recording";
import { useApplication } from "./use-application";

const app = useApplication({ sound: true });
const { items, live, projects, review: text, sessions, transcriptEdit } = commonMessagesJa;
const button = (name: string) => app.page.getByRole("button", { name, exact: true });
const setSize = (width: number, height: number) => app.page.setViewportSize({ width, height });

const WORDS = "まだ途中";
/** Around every width at which pages change, and a usual screen enlarged to 400 % */
const SIZES = [
  [2560, 1440],
  [1840, 900],
  [1500, 800],
  [700, 300],
  [480, 270],
  [320, 256],
  [1366, 768],
] as const;

const openMinutes = async () => {
  await openPage(app.page, `meetings/${exampleId("meeting", 2)}/review`);
  await button(text.edit).click();
  return app.page.locator("[data-edited-text] textarea").first();
};
const openSentence = async () => {
  await openPage(app.page, `meetings/${exampleId("meeting", 6)}/review`);
  await button(transcriptEdit.open).click();
  const editor = app.page.getByRole("dialog", { name: transcriptEdit.title });
  await editor.locator("[data-transcript-line]").first().click();
  return app.page.getByLabel(transcriptEdit.edit.label);
};
const openSearch = async () => {
  await openPage(app.page, "items");
  return app.page.getByRole("searchbox", { name: items.searchLabel });
};
const openFolderName = async () => {
  await openPage(app.page, "folders");
  await button(projects.create).click();
  return app.page.getByRole("textbox", { name: projects.nameLabel });
};

test.each<[string, () => Promise<Locator>]>([
  ["the search of items", openSearch],
  ["the name of a new folder", openFolderName],
  ["a sentence of the transcript", openSentence],
  ["the minutes", openMinutes],
])("what is half typed into %s outlasts every size of the window", async (_, open) => {
  await setSize(1366, 768);
  const field = await open();
  const before = await field.inputValue();
  await field.fill(WORDS);
  for (const [width, height] of SIZES) {
    await setSize(width, height);
    await expect
      .poll(() => app.page.evaluate(() => document.documentElement.scrollWidth - innerWidth))
      .toBeLessThanOrEqual(0);
  }
  await expect.poll(() => field.inputValue()).toBe(WORDS);
  // Nothing is left to ask about on the way to the next page.
  await field.fill(before);
});

test.each(MAIN_PAGES)("whoever makes the window small can still press everything on %s", async (path) => {
  await setSize(1366, 768);
  await openPage(app.page, path);
  await app.page.getByRole("heading", { level: 1 }).first().waitFor();
  for (const [width, height] of [
    [700, 300],
    [480, 270],
  ] as const) {
    await setSize(width, height);
    expect(await cutOffControls(app.page)).toEqual([]);
  }
});

test("whoever opens a meeting zoomed in can read what was said, and save in a window of any size", async () => {
  const { page } = app;
  await setSize(320, 256);
  await openPage(page, `meetings/${exampleId("meeting", 1)}/review`);
  await page.getByRole("tab", { name: text.transcriptTitle }).click();
  const sentence = page.locator("[data-transcript-line]").first();
  await sentence.click();
  expect((await sentence.boundingBox())?.height).toBeGreaterThan(0);

  await button(text.phone.more).click();
  await page.getByRole("dialog").getByRole("button", { name: text.edit }).first().click();
  await setSize(1366, 768);
  await button("ベトナム語").click();
  await page.getByRole("dialog").getByRole("textbox").fill(WORDS);
  await button(text.phone.proseApply).click();
  await button(text.saveDraft).click();
  await button(text.phone.saveRevision.confirm).click();
  await button(text.saveDraft).waitFor({ state: "hidden" });
  await page.getByText(WORDS).first().waitFor();
});

test("a recording goes on, and can be held and ended, in every size of the window", async () => {
  const { page } = app;
  await app.lever("speech", { speed: 20 });
  await openPage(page, "meetings");
  await button(sessions.startLive).first().click();
  await pressStart(page);
  await expect.poll(() => page.getByRole("article").count()).toBeGreaterThan(20);
  // The window becomes smaller right after a new word was scrolled to: that is news only then.
  await page.locator("[data-live-frame] section").evaluate((words) => {
    words.style.maxHeight = "300px";
    words.dispatchEvent(new Event("scroll"));
  });
  // The newest words stay in sight.
  expect(await page.getByRole("button", { name: live.backToLatest }).count()).toBe(0);
  for (const [width, height] of SIZES) {
    await setSize(width, height);
    await button(live.pause).click();
    // The notice above the bar offers it, too.
    await button(live.resume).last().click();
    await button(live.pause).waitFor();
  }
  await button(live.stop).click();
  await page.waitForURL(/\/review$/);
});
