import { expect, test } from "vitest";
import { exampleId } from "../apps/local-service/src/store/ids";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { openPage } from "../workbench/application/open-page";
import { useApplication } from "./use-application";

const app = useApplication();

const { review: text, audioPlayback: audio } = commonMessagesJa;
const ITEM = "請求書の表示を5年分にする";
const CORRECTED = "請求書を5年分まで表示する";
/** The second of the two statements behind it */
const SAID = "画面の修正は、今日中に終わらせます。";

test("a member corrects an item, checks and hears what was said, saves and approves", async () => {
  const { page, quit } = app;
  const button = (name: string) => page.getByRole("button", { name, exact: true });
  await openPage(page, `meetings/${exampleId("meeting", 2)}/review`);

  await button(text.edit).click();
  await button(ITEM).click();
  await page.getByLabel(text.itemTitle).fill(CORRECTED);
  await button(text.editBar.save).click();
  await page.getByText(text.savedVersion.replace("{version}", "2")).waitFor();

  await button(CORRECTED).click();
  await button(text.nextEvidence).click();
  await button(audio.play).click();
  // Only while it is heard, which is three seconds from here.
  const heard = page.locator("[aria-current=true][data-transcript-line]");
  await heard.waitFor();
  expect(await heard.textContent()).toContain(SAID);
  await button(audio.pause).click();

  await button(text.approve).click();
  await page.getByRole("alertdialog").getByRole("button", { name: text.approve }).click();
  await page.getByRole("dialog", { name: text.approveSuccessTitle }).waitFor();
  await page.getByRole("dialog").getByRole("button", { name: text.document.close }).last().click();
  await page.getByText(text.statusApproved).waitFor();
  expect(await quit()).toBe(0);
});
