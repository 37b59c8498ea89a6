import { readdir, readFile } from "node:fs/promises";
import { join } from "node:path";
import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import { exampleId } from "../apps/local-service/src/store/ids";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { openPage } from "../workbench/application/open-page";
import { createSaveDialog } from "./save-dialog";
import { useApplication } from "./use-application";

const { review, live } = commonMessagesJa;
const APPROVED = exampleId("meeting", 1);
const DRAFT = exampleId("meeting", 15);
const RECORDED = exampleId("meeting", 9);

const desk = useApplication();
let page: Page;
let dialog: Awaited<ReturnType<typeof createSaveDialog>>;

beforeAll(async () => {
  ({ page } = desk);
  page.setDefaultTimeout(15_000);
  dialog = await createSaveDialog(desk.folder);
});

const open = (meeting: string) => openPage(page, `meetings/${meeting}/review`);
const press = (name: string) => page.getByRole("button", { name, exact: true }).click();

test("minutes are drafted after a recording, whatever becomes of the request's answer", async () => {
  await desk.lever("meeting", { id: RECORDED, session_status: "stopped" });
  await desk.lever("run", { id: RECORDED, end: "failed", seconds: 1 });
  await open(RECORDED);
  await press(review.postStop.create);
  await page.getByText(live.generationFailed).waitFor();

  await desk.lever("run", { id: RECORDED, end: "ready", seconds: 1 });
  await desk.lever("fault", { path: "sessions/*/end", method: "POST", times: 1, cut: "after" });
  await press(live.completion.retryCreate);
  await page.getByText(live.completion.readyTitle).waitFor();
  await page.getByRole("button", { name: review.approve, exact: true }).waitFor();
});

test("whoever turns back from new minutes is asked before the typed background is lost", async () => {
  await open(DRAFT);
  await page.getByRole("button", { name: review.regenerate.button, exact: true }).first().click();
  const background = page.locator("#post-stop-context");
  await background.fill("監査の前の最後の会議");
  await press(review.regenerate.cancel);
  const question = page.getByRole("alertdialog");
  await question.getByRole("button").first().click();
  await question.waitFor({ state: "hidden" });
  expect(await background.inputValue()).toBe("監査の前の最後の会議");
  await press(review.regenerate.cancel);
  await question.getByRole("button", { name: review.editBar.discard }).click();
  await background.waitFor({ state: "hidden" });
});

test("where a colleague was faster than new minutes, the way back leads to the colleague's", async () => {
  await open(DRAFT);
  await page.getByRole("button", { name: review.regenerate.button, exact: true }).first().click();
  await desk.lever("minutes", { id: DRAFT, do: "approve", by: "kenta.suzuki@komorebi.example" });
  await press(review.regenerate.submit);
  await page.getByRole("alertdialog").getByRole("button", { name: review.regenerate.submit }).click();
  await page.getByText(review.regenerate.approved).waitFor();
  await press(review.regenerate.backToDraft);
  await page.getByText(review.statusApproved).waitFor();
});

test("each press saves one file, and others can open it", async () => {
  await open(APPROVED);
  await page.getByText(review.statusApproved).waitFor();
  for (const format of ["Word (.docx)", "Markdown (.md)"]) {
    // The transcript beside has a button of the same name.
    await page.getByRole("button", { name: review.document.download, exact: true }).first().click();
    await page.getByRole("menuitem", { name: format }).click();
    await dialog.asked();
    await dialog.choose(dialog.saved);
  }
  await expect.poll(() => readdir(dialog.saved)).toHaveLength(2);
  const names = (await readdir(dialog.saved)).sort();
  expect(names.map((name) => name.replace(/^議事録_.+_v2/, ""))).toEqual([".docx", ".md"]);
  const [word, markdown] = await Promise.all(names.map((name) => readFile(join(dialog.saved, name), "utf8")));
  expect(word).toMatch(/^PK/);
  expect(markdown).toMatch(/## 決定事項\n- /);
});

test("a file that couldn't be saved hides no dialog's way out for as long as it is told", async () => {
  await dialog.choose(join(desk.folder, "nowhere"));
  await page.getByRole("button", { name: review.document.download, exact: true }).first().click();
  await page.getByRole("menuitem", { name: "Word (.docx)" }).click();
  const card = page.locator("[data-download-notice=failed]");
  await card.waitFor();
  await page.keyboard.press("Control+k");
  const notice = page.locator("[data-floating-notice=failed]");
  const close = page.getByRole("dialog").getByRole("button").first();
  await expect
    .poll(async () => {
      const [told, way] = await Promise.all([notice.boundingBox(), close.boundingBox()]);
      return told && way && told.y + told.height <= way.y;
    })
    .toBe(true);
  await page.keyboard.press("Escape");
  await card.getByRole("button").last().click();
});

test("a translation whose answer was lost is found again, and not asked for twice", async () => {
  await desk.lever("fault", {
    path: "sessions/*/minutes-translations",
    method: "POST",
    times: 1,
    cut: "after",
  });
  await press(review.translate.buttonLabel);
  await page.getByRole("combobox", { name: review.translate.target }).fill("ベトナム");
  await page.keyboard.press("ArrowDown");
  await page.keyboard.press("Enter");
  await press(review.translate.go);
  await page.getByText(review.translate.failedUnknown).waitFor();
  await press(review.translate.retry);
  await page.getByText("[vi]").first().waitFor();

  const requests = await desk.requests();
  const asked = requests.filter(
    ({ method, path }) => method === "POST" && path.includes("minutes-translations"),
  );
  expect(asked).toHaveLength(1);
});

test("whatever the page asks for while a preview opens waits until the shell listens again", async () => {
  await press(review.translate.original);
  await page.evaluate((translation) => {
    const watch = new MutationObserver(() => {
      if (!document.querySelector("iframe")) return;
      watch.disconnect();
      const buttons = [...document.querySelectorAll("button")];
      buttons.find(({ textContent }) => textContent === translation)?.click();
    });
    watch.observe(document.body, { childList: true, subtree: true });
  }, "ベトナム語");
  await press(review.document.preview);
  await page.locator("iframe").waitFor();
  await page.getByText("[vi]").first().waitFor();
});
