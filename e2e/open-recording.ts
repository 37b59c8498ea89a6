import type { Page } from "playwright-core";
import { ACTIVE_RECORDING_KEY } from "../apps/web/lib/active-recording";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import type { Application, Desk } from "../workbench/application/desk";
import { signIn } from "../workbench/application/sign-in";

export const pressStart = async (page: Page) => {
  await page.locator("[role=dialog] [data-audio-start]").click();
  await page.locator("[data-live-transport=recording]").waitFor();
};

/** Records as a member does it, in a page that they can see. */
export const openRecording = async (desk: Desk, env: Record<string, string>): Promise<Application> => {
  const application = await desk.open({ env });
  await signIn(application.page);
  await application.page.getByRole("button", { name: commonMessagesJa.sessions.startLive }).first().click();
  await pressStart(application.page);
  return application;
};

export const meetingOf = (page: Page): Promise<string> =>
  page.evaluate((key) => sessionStorage[key], ACTIVE_RECORDING_KEY);
