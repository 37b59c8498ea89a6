import type { Locator } from "playwright-core";
import { expect, test } from "vitest";
import { exampleId } from "../apps/local-service/src/store/ids";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { openPage } from "../workbench/application/open-page";
import { installPageCalls, readService } from "./page-calls";
import { useApplication } from "./use-application";

const { review, sharing } = commonMessagesJa;
const SHARE = `sessions/${exampleId("meeting", 1)}/shares/meeting`;
/** A colleague is recording it, in a folder of this member. */
const RUNNING = exampleId("meeting", 3);
const PASSCODE = "482915";
const TITLE = "マイページ刷新プロジェクト 第8回 定例会";
const app = useApplication();

/** Neither scrolled away nor behind something else */
const isInView = (words: Locator) =>
  words.evaluate((element) => {
    const { x, y, width, height } = element.getBoundingClientRect();
    return element.contains(document.elementFromPoint(x + width / 2, y + height / 2));
  });

/** What the member changes about sharing; answers with the link. */
const share = async (path: string, settings: object, mode?: "start"): Promise<string> => {
  await installPageCalls(app.page);
  const { version, policy_fingerprint, settings: known } = await readService(app.page, "GET", path);
  const change = { expected_version: version, policy_fingerprint, request_id: "1", mode };
  const { state } = await readService(app.page, mode ? "POST" : "PUT", mode ? `${path}/application` : path, {
    ...change,
    settings: { ...known, ...settings },
  });
  return state.share_url;
};

test("whoever listens to a running meeting learns that it has ended", async () => {
  const link = await share(`sessions/${RUNNING}/shares/live`, { audience: "public" }, "start");
  await app.systemBrowser.visit(async (page) => {
    await page.getByText("修正はいつごろ終わりそうですか。").waitFor();
    await app.lever("meeting", { id: RUNNING, session_status: "stopped" });
    await page.getByRole("heading", { name: sharing.ended }).waitFor();
    expect(await page.getByText("修正はいつごろ").count()).toBe(0);
  }, app.service + link);
});

test("whoever reads and listens goes on where he is while the share changes", async () => {
  const link = await share(SHARE, { audience: "public", audio: true });
  await app.systemBrowser.visit(async (page) => {
    await page.getByText("公開日は予定どおり来月1日で進めたいです。").first().waitFor();
    const minutes = page.getByRole("region", { name: review.tabMinutes });
    const scrolled = () =>
      minutes.evaluate((sheet) =>
        Math.max(...[...sheet.querySelectorAll("*")].map((part) => part.scrollTop)),
      );
    await minutes.hover();
    await page.mouse.wheel(0, 300);
    await expect.poll(scrolled).toBe(300);
    await page.getByRole("button", { name: sharing.play, exact: true }).click();
    const heard = async () => Number(await page.getByRole("slider").inputValue());
    await expect.poll(heard).toBeGreaterThan(0);

    await share(SHARE, { transcript: false });
    await expect.poll(() => page.getByText("公開日は予定どおり来月1日で進めたいです。").count()).toBe(0);
    expect(await scrolled()).toBe(300);
    const before = await heard();
    expect(before).toBeGreaterThan(0);
    await expect.poll(heard).toBeGreaterThan(before);

    await share(SHARE, { audio: false });
    await expect.poll(() => page.getByRole("slider").count()).toBe(0);
    expect(await scrolled()).toBe(300);

    await share(SHARE, { audience: "guest" });
    await page.getByLabel(sharing.passcode).fill(PASSCODE);
    await page.getByRole("button", { name: sharing.enter }).click();
    await minutes.waitFor();
    expect(await scrolled()).toBe(300);
  }, app.service + link);
});

test("whoever turns his phone, or comes back to a page that it has let go of, reads on where he was", async () => {
  const link = await share(SHARE, { audience: "public", transcript: true });
  await app.systemBrowser.visit(async (page) => {
    const upright = { width: 390, height: 844 };
    await page.setViewportSize(upright);
    await page.reload();
    const item = page.getByText("ログイン画面の説明文を短くする", { exact: true });
    const sentence = page.getByText("販売店への案内は、営業から").first();
    await page.getByText("参加者", { exact: true }).hover();
    await page.mouse.wheel(0, 700);
    await expect.poll(() => isInView(item)).toBe(true);
    await page.setViewportSize({ width: 844, height: 390 });
    await expect.poll(() => isInView(item)).toBe(true);
    await page.setViewportSize(upright);
    await expect.poll(() => isInView(item)).toBe(true);

    await page.getByRole("tab", { name: review.transcriptTitle }).click();
    await sentence.scrollIntoViewIfNeeded();
    await page.reload();
    await expect.poll(() => isInView(sentence)).toBe(true);
    await page.getByRole("tab", { name: review.tabMinutes }).click();
    await expect.poll(() => isInView(item)).toBe(true);
  }, app.service + link);
});

test("a guest reads and hears a meeting with its passcode, until the share is stopped", async () => {
  const link = await share(SHARE, { audience: "guest", transcript: true, audio: true });
  await app.systemBrowser.visit(async (page) => {
    const asked: string[] = [];
    page.on("request", (request) => asked.push(request.url() + JSON.stringify(request.headers().referer)));
    await page.getByLabel(sharing.passcode).fill(PASSCODE);
    await page.getByRole("button", { name: sharing.enter }).click();
    await page.getByRole("heading", { name: TITLE }).waitFor();
    await page.getByText("公開日は予定どおり来月1日で進めたいです。").first().waitFor();
    const sound = page.waitForRequest(/\/sound\?/);
    await page.getByRole("button", { name: sharing.play, exact: true }).click();
    const listen = async (address: string) =>
      (await page.request.get(address, { headers: { range: "bytes=0-9" } })).status();
    const address = (await sound).url();
    expect(await listen(address)).toBe(206);

    await readService(app.page, "DELETE", `${SHARE}/activation`, { request_id: "2" });
    await page.getByRole("heading", { name: sharing.unavailable }).waitFor();
    expect(await page.getByText(/公開日|マイページ/).count()).toBe(0);
    expect(await listen(address)).toBe(404);
    const token = link.split("#")[1] ?? "";
    expect(asked.filter((request) => request.includes(token))).toEqual([]);
    expect(await page.title()).toBe("RUROVE");
  }, app.service + link);
});

test("the application itself has no way to a shared meeting, and says that it tries", async () => {
  await openPage(app.page, "share/kiyJo205RKaic9nLF49eag#token");
  await app.page.getByRole("heading", { name: sharing.offline }).waitFor();
  await app.page.getByRole("button", { name: sharing.retry }).waitFor();
});
