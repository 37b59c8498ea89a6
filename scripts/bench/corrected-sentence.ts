import { setTimeout as sleep } from "node:timers/promises";
import type { Page } from "playwright-core";
import { commonMessagesJa } from "../../apps/web/messages/ja/common";
import { openPage } from "../../workbench/application/open-page";
import { addLongTranscript } from "./long-transcript";
import { watchFrames } from "./page-times";

/** Eleven hours of talk */
const SENTENCES = 20_000;
const CORRECTED = 7;
/** For everything that follows from a press */
const STEP_MS = 1000;

/**
 * How long the page stands still while somebody corrects one sentence after the other, in ms: the longest frame of each,
 * from the press that opens it until it is saved.
 */
export const measureCorrectedSentences = async (page: Page, service: string) => {
  const { open, edit } = commonMessagesJa.transcriptEdit;
  const meeting = await addLongTranscript(service, SENTENCES);
  await openPage(page, `meetings/${meeting}/review`);
  await page.getByRole("button", { name: open, exact: true }).click();
  const rows = page.locator("[role=dialog] [data-focus^='row:']");
  await rows.first().waitFor();

  const frames: number[] = [];
  for (let sentence = 0; sentence < CORRECTED; sentence += 1) {
    const place = await rows.nth(sentence).boundingBox();
    // Nothing is looked for meanwhile: in a page of this length that would take longer than what is measured.
    const gaps = await watchFrames(page, async () => {
      await page.mouse.click((place?.x ?? 0) + 5, (place?.y ?? 0) + 5);
      await sleep(STEP_MS);
      await page.keyboard.insertText("と");
      await page.keyboard.press("Enter");
      await sleep(STEP_MS);
    });
    await rows.nth(sentence).getByText(edit.saved, { exact: true }).waitFor();
    frames.push(Math.max(...gaps));
  }
  const sorted = frames.toSorted((one, other) => one - other);
  return {
    sentences: SENTENCES,
    median: sorted[Math.floor(CORRECTED / 2)] ?? 0,
    slowest: sorted.at(-1) ?? 0,
  };
};
