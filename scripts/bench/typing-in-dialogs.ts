import { setTimeout as sleep } from "node:timers/promises";
import type { Page } from "playwright-core";
import { SCREENS } from "../shots/screens";
import { watchFrames } from "./page-times";

const FIELDS = [
  "input:not([type])",
  "input[type=text]",
  "input[type=search]",
  "input[type=email]",
  "textarea",
]
  .map((field) => `[role=dialog] ${field}:not([readonly]):enabled`)
  .join();
const TYPED = "abcdefghijklmnopqrstuvwxyz".repeat(2);
const BETWEEN_KEYS_MS = 40;

export interface TypedDialog {
  name: string;
  framesPerSecond: number;
  longestFrame: number;
}

/** How evenly the page draws while somebody types in each dialog that has a field, from the slowest to the fastest. */
export const measureTypingInDialogs = async (page: Page): Promise<TypedDialog[]> => {
  const dialogs: TypedDialog[] = [];
  for (const { name, path, open } of SCREENS) {
    if (!open) continue;
    await page.evaluate((address) => {
      sessionStorage.clear();
      history.replaceState(null, "", address);
      location.reload();
    }, `#/ja${path}`);
    await page.locator("#root > *").first().waitFor();
    await open(page, "ja");
    const field = page.locator(FIELDS).locator("visible=true").first();
    if ((await field.count()) === 0) continue;
    await field.focus();
    const gaps = await watchFrames(page, async () => {
      for (const letter of TYPED) {
        await page.keyboard.insertText(letter);
        await sleep(BETWEEN_KEYS_MS);
      }
    });
    const total = gaps.reduce((sum, gap) => sum + gap, 0);
    dialogs.push({ name, framesPerSecond: (gaps.length * 1000) / total, longestFrame: Math.max(...gaps) });
  }
  return dialogs.sort((one, other) => one.framesPerSecond - other.framesPerSecond);
};
