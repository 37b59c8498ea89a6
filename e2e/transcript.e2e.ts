import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import { exampleId } from "../apps/local-service/src/store/ids";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { addLongTranscript } from "../scripts/bench/long-transcript";
import { openPage } from "../workbench/application/open-page";
import { MAIN_ACCOUNT, signIn } from "../workbench/application/sign-in";
import { crash } from "./crash-and-kill";
import { installPageCalls } from "./page-calls";
import { useApplication } from "./use-application";

const desk = useApplication();
let page: Page;
beforeAll(async () => {
  ({ page } = desk);
  await installPageCalls(page);
});

const text = commonMessagesJa.transcriptEdit;
/** A draft whose transcript can still be corrected */
const MEETING = exampleId("meeting", 15);
const [FIRST, SECOND] = ["配送は毎日2便でお願いしています。", "年末だけは、3便にできますか。"];

const editor = () => page.getByRole("dialog", { name: text.title });
const button = (name: string) => page.getByRole("button", { name, exact: true });
const sentence = (words: string) => editor().getByRole("button", { name: `：${words}` });

const openEditor = async () => {
  await openPage(page, `meetings/${MEETING}/review`);
  // A transcript is corrected before new minutes are made of it.
  await button(commonMessagesJa.review.regenerate.button).first().click();
  await button(text.open).click();
};

/** What the service has: the page may believe what it likes. */
const stored = () =>
  page.evaluate(async (meeting) => {
    const { bytes } = await window.callService("GET", `minutes/${meeting}/review`);
    const { transcript } = JSON.parse(new TextDecoder().decode(bytes));
    return transcript as { id: string; text_ja: string; cut: boolean }[];
  }, MEETING);
const storedTexts = async () => (await stored()).map(({ text_ja }) => text_ja);

test("what was said is corrected in Japanese, word by word, and never over somebody else's correction", async () => {
  await openEditor();
  await sentence(FIRST).click();
  const field = page.getByLabel(text.edit.label);
  await field.waitFor();

  const inputMethod = await page.context().newCDPSession(page);
  await inputMethod.send("Input.imeSetComposition", { text: "ついか", selectionStart: 3, selectionEnd: 3 });
  for (const key of ["Enter", "Escape"])
    await inputMethod.send("Input.dispatchKeyEvent", { type: "rawKeyDown", key, windowsVirtualKeyCode: 229 });
  await inputMethod.send("Input.insertText", { text: "追加です。" });
  expect(await field.inputValue()).toBe(`${FIRST}追加です。`);
  expect(await storedTexts()).toContain(FIRST);
  await page.keyboard.press("Enter");
  await editor().getByText(text.edit.saved).last().waitFor();
  expect(await storedTexts()).toContain(`${FIRST}追加です。`);

  await page.evaluate(
    async ([meeting, expected_text, segment]) => {
      const edit = { kind: "edit", segment_id: segment, expected_text, text: "4便になりますか。" };
      await window.callService("POST", `sessions/${meeting}/transcript-edits`, edit);
    },
    [MEETING, SECOND, (await stored())[1]?.id] as const,
  );
  await sentence(SECOND).click();
  await page.keyboard.type("2");
  await page.keyboard.press("Enter");
  await editor().getByRole("alert").getByText(text.errors.changed).waitFor();
  await sentence("4便になりますか。").waitFor();
  expect(await storedTexts()).toContain("4便になりますか。");
  // What was typed isn't lost for that.
  await button(text.errors.takeAgain).click();
  expect(await field.inputValue()).toBe(`${SECOND}2`);
  await page.keyboard.press("Escape");
});

test("the next sentence takes every key while a slow service saves the one before", async () => {
  await desk.lever("fault", { path: "sessions/*/transcript-edits", delay_ms: 1500, times: 1 });
  await sentence("4便になりますか。").click();
  await page.keyboard.type("確認");
  await sentence(`${FIRST}追加です。`).click();
  await page.keyboard.type("abcdefgh");
  expect(await storedTexts()).not.toContain("4便になりますか。確認");
  await page.keyboard.press("Enter");
  await expect
    .poll(async () => (await storedTexts()).slice(0, 2))
    .toEqual([`${FIRST}追加です。abcdefgh`, "4便になりますか。確認"]);
});

test("a correction outlives the session in which it was typed", async () => {
  await sentence("4便になりますか。確認").click();
  await page.keyboard.type("至急です。");
  await desk.lever("session", { email: MAIN_ACCOUNT, do: "expire" });
  await page.keyboard.press("Enter");
  await signIn(page);
  const field = page.getByLabel(text.edit.label);
  await expect.poll(() => field.inputValue()).toBe("4便になりますか。確認至急です。");
  await page.keyboard.press("Enter");
  await expect.poll(storedTexts).toContain("4便になりますか。確認至急です。");
});

test("who leaves the page in the middle of a sentence finds it saved, or is asked", async () => {
  await sentence("4便になりますか。確認至急です。").click();
  await page.keyboard.type("!");
  await desk.lever("fault", { path: "sessions/*/transcript-edits", status: 500, code: "broken", times: 1 });
  await page.evaluate(() => history.back());
  const { discardTitle } = commonMessagesJa.adminInteraction;
  await page.getByRole("alertdialog", { name: discardTitle }).waitFor();
  await page.keyboard.press("Escape");
  await editor().getByText(text.edit.unsaved).waitFor();

  await page.evaluate(() => history.back());
  await expect.poll(() => editor().count()).toBe(0);
  expect(await storedTexts()).toContain("4便になりますか。確認至急です。!");
  await openEditor();
});

test("by keyboard alone: a stretch is cut and comes back, a speaker gets a name", async () => {
  await editor().getByRole("button", { name: text.cut, exact: true }).press("Enter");
  const boxes = editor().getByRole("checkbox");
  await boxes.first().press("Enter");
  await page.keyboard.press("ArrowDown");
  await page.keyboard.press("Enter");
  await editor().getByRole("button", { name: "2文をカット" }).press("Enter");
  await button(text.undo).waitFor();
  expect((await stored()).map(({ cut }) => cut)).toEqual([true, true, true]);
  await page.keyboard.press("Enter");
  await expect.poll(async () => (await stored()).map(({ cut }) => cut)).toEqual([false, false, true]);

  await editor().getByRole("button", { name: "話者 2　名前を設定" }).press("Enter");
  await page.keyboard.type("外村");
  await button("「外村」を追加").waitFor();
  await page.keyboard.press("Enter");
  await editor().getByRole("button", { name: "外村（話者 2）　名前を設定" }).waitFor();
  await page.keyboard.press("Escape");
  await expect.poll(() => editor().count()).toBe(0);
  expect(await button(text.open).evaluate((opener) => opener === document.activeElement)).toBe(true);
});

test("whoever turns back from new minutes reads above the old ones that they lack his correction", async () => {
  const meeting = exampleId("meeting", 32);
  await openPage(page, `meetings/${meeting}/review`);
  await button(commonMessagesJa.review.regenerate.button).first().click();
  await button(text.open).click();
  await sentence("値引きの案を、月末までに作りましょう。").click();
  await page.getByLabel(text.edit.label).fill("値引きの案を、週末までに作りましょう。");
  await page.keyboard.press("Enter");
  await editor().getByText(text.edit.saved).last().waitFor();
  await editor().getByRole("button", { name: text.close, exact: true }).click();
  await button(commonMessagesJa.review.regenerate.cancel).click();
  await page.getByText(commonMessagesJa.review.staleDraft.banner.replace("{count}", "1")).waitFor();
});

test("what was said last in a long meeting comes into view when it is found, and all of it can be copied", async () => {
  const last = "では、おつかれさまでした。";
  const meeting = await addLongTranscript(desk.service, 1140, last);
  await openPage(page, `meetings/${meeting}/review`);
  // The page before has the same button, and stays until this one is there.
  await page.getByRole("heading", { name: "Three hours of talk" }).waitFor();
  await button(commonMessagesJa.transcriptSearch.open).click();
  await page.keyboard.type(last);
  await button(commonMessagesJa.transcriptSearch.next).click();
  const line = page.locator("[data-transcript-line]", { hasText: last });
  await expect
    .poll(async () => (await line.boundingBox())?.y)
    .toBeLessThan(await page.evaluate(() => innerHeight));

  const copied = await page
    .getByRole("region", { name: commonMessagesJa.review.sentences, exact: true })
    .evaluate((list) => {
      getSelection()?.selectAllChildren(list);
      return String(getSelection());
    });
  // Every seventh sentence is about it.
  expect(copied.match(/校正の手順/g)).toHaveLength(162);
});

test("the text follows the sound until somebody scrolls away", async () => {
  await openPage(page, `meetings/${exampleId("meeting", 2)}/review`);
  const list = page.getByRole("region", { name: commonMessagesJa.review.sentences, exact: true }).last();
  await list.getByText("請求書は5年分まで").click();
  // As little of it is in view as of a long meeting.
  await list.evaluate((box) => box.parentElement?.style.setProperty("max-height", "90px"));
  const heard = list.locator("[aria-current=true]");
  const isSeen = () =>
    heard.evaluate((line) => {
      const [{ top, bottom }, box] = [
        line.getBoundingClientRect(),
        line.closest("section")?.getBoundingClientRect(),
      ];
      return box !== undefined && top >= box.top && bottom <= box.bottom;
    });
  await button(commonMessagesJa.audioPlayback.play).click();
  await expect.poll(() => heard.textContent()).toContain("画面の修正は");
  await expect.poll(isSeen).toBe(true);

  await list.evaluate((box) => {
    box.scrollTop = 0;
  });
  await expect.poll(() => heard.textContent()).toContain("来月1日");
  expect(await isSeen()).toBe(false);
  await button(commonMessagesJa.audioPlayback.pause).click();
});

test("a crash costs no correction: those that were left are saved, the last one is open again", async () => {
  await openEditor();
  const [first = "", second = ""] = await storedTexts();
  await desk.lever("fault", { path: "sessions/*/transcript-edits", status: 503, times: 9 });
  await sentence(first).click();
  await page.keyboard.type("一");
  await sentence(second).click();
  await editor().getByText(text.edit.unsaved).waitFor();
  await page.keyboard.type("二");

  const reopen = await crash(desk);
  await desk.endFaults();
  page = await reopen();
  await page.getByRole("link", { name: commonMessagesJa.nav.meetings, exact: true }).waitFor();
  await openPage(page, `meetings/${MEETING}/review`);
  await expect.poll(() => page.getByLabel(text.edit.label).inputValue()).toBe(`${second}二`);
  await installPageCalls(page);
  await expect.poll(storedTexts).toContain(`${first}一`);
});
