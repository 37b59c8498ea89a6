import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { EXAMPLE_PASSWORD, KOMOREBI, LARKFIELD } from "../apps/local-service/src/example/accounts";
import { FOLDERS } from "../apps/local-service/src/example/folders";
import { orgAdminMessagesJa } from "../apps/web/messages/ja/org-admin";
import { installRecorder, record, stopRecording } from "../workbench/application/record-in-page";
import { reloadPage } from "../workbench/application/reload-page";
import { signIn } from "../workbench/application/sign-in";
import { crash, kill } from "./crash-and-kill";
import { savedLines } from "./tones";
import { useFreshDesk } from "./use-fresh-desk";
import { writtenLines } from "./written-lines";

const fresh = useFreshDesk();

const refuseWordsAndSound = async () => {
  for (const path of ["transcript/segments", "audio-recordings/*/parts/*"])
    await fresh.desk.lever("fault", { path, times: 9_999, status: 503 });
};

/** A meeting of four sentences, of which the service has only the first two. */
async function leaveHalfSaved(page: Page, folder?: string): Promise<string> {
  await installRecorder(page);
  const meeting = await record(page, undefined, folder);
  await fresh.voice.say(0, 1);
  await refuseWordsAndSound();
  await fresh.voice.say(2, 3);
  await expect.poll(() => page.evaluate(() => window.pageRecorder.heard.length)).toBe(4);
  return meeting;
}

const chooseOrganisation = async (page: Page, id: string) =>
  expect(await page.evaluate((id) => window.ruroveLocalApi.selectOrg(id), id)).toMatchObject({ ok: true });

test.each([
  ["the page crashes", crash],
  ["the application is killed", kill],
])("when %s, all that was said is kept and sent later", async (_, kill) => {
  const application = await fresh.desk.open({ env: fresh.voice.env });
  await signIn(application.page);
  const meeting = await leaveHalfSaved(application.page);

  const reopen = await kill(application, fresh);
  // A page that finds the service like this tries again only after a minute.
  await fresh.desk.endFaults();
  const page = await reopen();
  await page.getByRole("navigation").first().waitFor();
  await fresh.desk.lever("recorder", { id: meeting, do: "silence" });
  await installRecorder(page);
  await record(page, meeting);
  await fresh.voice.say(4);
  await stopRecording(page);
  await expect.poll(() => savedLines(fresh.desk.service, meeting)).toEqual([0, 1, 2, 3, 4]);
  expect(await writtenLines(page, meeting)).toEqual([0, 1, 2, 3, 4]);
});

test("what a killed application has left waits for its organisation, through another one and a suspension", async () => {
  const email = "naoto.takahashi@komorebi.example";
  const application = await fresh.desk.open({ env: fresh.voice.env });
  await application.page.evaluate(([email, password]) => window.ruroveLocalApi.login(email, password), [
    email,
    EXAMPLE_PASSWORD,
  ] as const);
  await chooseOrganisation(application.page, KOMOREBI);
  const meeting = await leaveHalfSaved(application.page, FOLDERS.sales);

  const reopen = await kill(application, fresh);
  const page = await reopen();
  await page.getByRole("navigation").first().waitFor();
  await chooseOrganisation(page, LARKFIELD);
  await fresh.desk.endFaults();
  await fresh.desk.xdotool("key", "F5");
  await page.getByText("Website Relaunch").first().waitFor();
  // Within a second whatever waits for this organisation is on its way.
  await page.waitForTimeout(1000);
  await refuseWordsAndSound();
  await chooseOrganisation(page, KOMOREBI);
  await fresh.desk.lever("member", { email, membership: "suspended" });
  await fresh.desk.endFaults();
  await fresh.desk.xdotool("key", "F5");
  await page.getByText(orgAdminMessagesJa.gate.suspendedTitle).waitFor();
  expect(await savedLines(fresh.desk.service, meeting)).toEqual([]);

  await fresh.desk.lever("member", { email, membership: "active" });
  await fresh.desk.xdotool("key", "F5");
  await page.getByRole("navigation").first().waitFor();
  await expect.poll(() => savedLines(fresh.desk.service, meeting)).toEqual([0, 1, 2, 3]);
  expect(await writtenLines(page, meeting)).toEqual([0, 1, 2, 3]);
});

test("nothing is kept of a recording that was left on purpose", async () => {
  const { page } = await fresh.desk.open({ env: fresh.voice.env });
  await signIn(page);
  await installRecorder(page);
  const meeting = await record(page);
  await fresh.voice.say(0);
  await reloadPage(page);
  await page.getByRole("navigation").first().waitFor();
  await expect.poll(() => page.evaluate(keptSlices)).toBe(0);
  expect(await savedLines(fresh.desk.service, meeting)).toEqual([]);
});

/** Runs in the page. */
const keptSlices = () =>
  new Promise<number>((resolve, reject) => {
    const opening = indexedDB.open("rurove.kept");
    opening.onerror = reject;
    opening.onsuccess = () => {
      const counting = opening.result.transaction("slices").objectStore("slices").count();
      counting.onsuccess = () => resolve(counting.result);
    };
  });
