import { afterAll, beforeAll, expect, test } from "vitest";
import { exampleUserId } from "../apps/local-service/src/example/accounts";
import { FOLDERS } from "../apps/local-service/src/example/folders";
import { signInTo } from "../apps/local-service/src/testing";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { openPage } from "../workbench/application/open-page";
import { signIn } from "../workbench/application/sign-in";
import { meetingOf, pressStart } from "./open-recording";
import { startVoice } from "./start-voice";
import { useDesk } from "./use-application";
import { listenForTones } from "./written-lines";

const desk = useDesk();
let voice: Awaited<ReturnType<typeof startVoice>>;
beforeAll(async () => {
  voice = await startVoice(desk.folder);
  await listenForTones(desk);
});
afterAll(() => voice.end());

test("who is removed from the folder while he records is heard to the end", async () => {
  const { page } = await desk.open({ env: voice.env });
  await signIn(page, "yumi.tanaka@komorebi.example");
  await openPage(page, `folders/${FOLDERS.factory}`);
  await page.getByRole("link", { name: commonMessagesJa.projects.startMeeting }).click();
  await pressStart(page);
  await voice.say(0, 1);
  const meeting = await meetingOf(page);

  const owner = await signInTo(desk.service, "misaki.sato");
  const removal = await owner(
    "DELETE",
    `projects/${FOLDERS.factory}/members/${exampleUserId("yumi.tanaka")}`,
  );
  expect(removal.status).toBe(200);
  await voice.say(2, 3);
  await page
    .locator("[data-live-transport]")
    .getByRole("button", { name: commonMessagesJa.live.stop, exact: true })
    .click();

  const sound = async () => (await owner("GET", `sessions/${meeting}/audio-recordings`)).body;
  await expect.poll(sound).toMatchObject([{ state: "ready" }]);
  const { transcript } = (await owner("GET", `minutes/${meeting}/review`)).body;
  const lines = transcript.map(({ text_ja }: { text_ja: string }) => Number.parseInt(text_ja, 10));
  expect(lines).toEqual([0, 1, 2, 3]);
  // The page learns it, too: what it takes for lost it would send again for two weeks.
  await page.getByText(commonMessagesJa.review.postStop.savingAudio).waitFor({ state: "hidden" });
  expect(await page.getByText(commonMessagesJa.live.audioSaveFailed).count()).toBe(0);
});
