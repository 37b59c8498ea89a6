import { setTimeout as sleep } from "node:timers/promises";
import type { Page } from "playwright-core";
import { commonMessagesJa } from "../../apps/web/messages/ja/common";
import type { Application } from "../../workbench/application/desk";
import { measureShares } from "./processor-time";

const SETTLE_MS = 5000;
/** Long enough for all that is done once a minute. */
const WATCHED_MS = 60_000;

/** What share of a core all processes use while the list is on show and nobody touches it, in percent. */
export const measureMeetingsAtRest = async ({ page, process }: Application): Promise<number> => {
  await openMeetings(page);
  await sleep(SETTLE_MS);
  const [share = 0] = await measureShares([process.pid ?? 0], WATCHED_MS);
  return share;
};

const openMeetings = async (page: Page) => {
  await page.getByRole("link", { name: commonMessagesJa.nav.meetings, exact: true }).click();
  await page.getByRole("row").nth(1).waitFor();
};
