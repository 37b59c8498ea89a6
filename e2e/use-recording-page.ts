import { afterAll, beforeAll, beforeEach } from "vitest";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import type { Application } from "../workbench/application/desk";
import { signIn } from "../workbench/application/sign-in";
import { startVoice } from "./start-voice";
import { useDesk } from "./use-application";
import { listenForTones } from "./written-lines";

const { live, review, sessions } = commonMessagesJa;

interface Open {
  application: Application;
  voice: Awaited<ReturnType<typeof startVoice>>;
}

/**
 * One application and one voice for all tests of a file, and what a member does there to record. Each test ends its
 * meeting, and the next begins in the list.
 */
export const useRecordingPage = () => {
  const desk = useDesk();
  const now = {} as Open;
  /** Also after a test has ended the one before. */
  const open = async () => {
    now.application = await desk.open({ env: now.voice.env });
  };
  beforeAll(async () => {
    now.voice = await startVoice(desk.folder);
    await listenForTones(desk);
    await open();
    await signIn(now.application.page);
  });
  beforeEach(async () => {
    const { page } = now.application;
    // Until then a page that has recorded asks before it is left.
    await page.getByText(review.postStop.savingAudio).waitFor({ state: "hidden" });
    await page.goto(page.url().replace(/#.*/, "#/ja/meetings"));
  });
  afterAll(() => now.voice.end());

  const inState = (state: string) => now.application.page.locator(`[data-live-transport=${state}]`).waitFor();
  const pressInBar = (name: string) =>
    now.application.page.locator("[data-live-transport]").getByRole("button", { name, exact: true }).click();
  /** The start button stands in a dialog: members of any patience may press it twice. */
  const pressStart = async () => {
    await now.application.page.locator("[role=dialog] [data-audio-start]").dblclick();
    await inState("recording");
  };

  return Object.assign(now, {
    desk,
    open,
    inState,
    pressInBar,
    pressStart,
    async start() {
      await now.application.page.getByRole("button", { name: sessions.startLive }).first().click();
      await pressStart();
    },
    /** Gives the meeting's id. */
    async stop(): Promise<string> {
      await pressInBar(live.stop);
      await now.application.page.waitForURL(/\/review$/);
      return now.application.page.url().split("/").at(-2) as string;
    },
  });
};
