import readQrCode from "jsqr";
import type { Locator } from "playwright-core";
import { expect, test } from "vitest";
import { exampleId } from "../apps/local-service/src/store/ids";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { openPage } from "../workbench/application/open-page";
import { pressStart } from "./open-recording";
import { useApplication } from "./use-application";

const { live, sessions, sharing } = commonMessagesJa;
const { audience } = sharing;
const app = useApplication({ sound: true });

const button = (name: string) => app.page.getByRole("button", { name, exact: true });
const viewers = (name: string) =>
  app.page.getByRole("combobox", { name: `${sharing.who}: ${name}`, exact: true });
const link = () => app.page.getByRole("textbox", { name: sharing.link });

const openSharing = async (meeting: number) => {
  await openPage(app.page, `meetings/${exampleId("meeting", meeting)}/review`);
  await button(sharing.share).click();
};
const change = async (from: string, to: string) => {
  await viewers(from).click();
  await app.page.getByRole("option", { name: to }).click();
  await button(sharing.confirmAudience.action).click();
};

/** What a phone's camera would read on the screen. */
const readPicture = async (picture: Locator) => {
  const png = (await picture.screenshot()).toString("base64");
  const { data, width, height } = await app.page.evaluate(async (text) => {
    const bytes = Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0));
    const bitmap = await createImageBitmap(new Blob([bytes]));
    const context = new OffscreenCanvas(bitmap.width, bitmap.height).getContext("2d");
    context?.drawImage(bitmap, 0, 0);
    const pixels = context?.getImageData(0, 0, bitmap.width, bitmap.height) as ImageData;
    return { data: [...pixels.data], width: bitmap.width, height: bitmap.height };
  }, png);
  return readQrCode(new Uint8ClampedArray(data), width, height)?.data;
};

test("a meeting is shared by a link that a camera can read, with more people, and no longer", async () => {
  await openSharing(33);
  await button(sharing.createLink).click();
  await button(sharing.copy).click();
  await button(sharing.copied).waitFor();
  await button(sharing.qr).click();
  expect(await readPicture(app.page.getByRole("img", { name: sharing.qr }))).toBe(await link().inputValue());

  await change(audience.tenant, audience.guest);
  await app.page.getByText(/^\d{6}$/).waitFor();
  await button(sharing.revoke).click();
  await button(sharing.revoke).last().click();
  await app.page.getByText(sharing.stopped).waitFor();
  expect(await link().count()).toBe(0);
});

test("a change whose answer is lost is found, and until then nobody is said to be shut out", async () => {
  await openSharing(32);
  await app.page.getByRole("checkbox", { name: sharing.transcript }).check();
  await button(sharing.createLink).click();
  const path = "sessions/*/shares/meeting";
  await app.lever("fault", { path, method: "PUT", cut: "after" });
  await change(audience.tenant, audience.folder);
  await app.page.getByText(sharing.savedShort).waitFor();
  await viewers(audience.folder).waitFor();

  await app.lever("fault", { path, method: "PUT", cut: "after" });
  await app.lever("fault", { path, method: "GET", times: 3, status: 503 });
  await change(audience.folder, audience.public);
  await app.page.getByText(sharing.unsure).waitFor();
  const either = sharing.unsureAudience
    .replace("{current}", audience.folder)
    .replace("{next}", audience.public);
  expect(await viewers(audience.public).textContent()).toContain(either);
  await expect.poll(() => viewers(audience.public).textContent()).toContain(sharing.audienceShort.public);
  await button(sharing.done).click();
});

test("sharing a running meeting leaves the recording and its keys alone", async () => {
  await openPage(app.page, "meetings");
  await button(sessions.startLive).first().click();
  await pressStart(app.page);
  await button(sharing.share).click();
  await button(sharing.start).click();
  await link().waitFor();

  await button(live.titleEdit).click();
  await app.page.keyboard.type("朝会");
  await app.page.keyboard.press("Escape");
  expect(await link().isVisible()).toBe(true);
  await button(live.pause).click();
  await app.page.locator("[data-live-transport=paused]").waitFor();
  await link().focus();
  await app.page.keyboard.press("Escape");
  await expect.poll(() => link().count()).toBe(0);
  await button(sharing.active).waitFor();
});
