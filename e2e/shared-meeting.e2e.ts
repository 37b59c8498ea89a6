import { expect, test } from "vitest";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { openPage } from "../workbench/application/open-page";
import { installPageCalls, readService } from "./page-calls";
import { useApplication } from "./use-application";

const { sharing } = commonMessagesJa;
const SHARE = "sessions/0d000000-0000-4000-8000-000000000001/shares/meeting";
const PASSCODE = "482915";
const TITLE = "マイページ刷新プロジェクト 第8回 定例会";
const app = useApplication();

test("a guest reads and hears a meeting with its passcode, until the share is stopped", async () => {
  await installPageCalls(app.page);
  const { version, policy_fingerprint, settings, share_url } = await readService(app.page, "GET", SHARE);
  const change = { expected_version: version, policy_fingerprint, request_id: "1" };
  await readService(app.page, "PUT", SHARE, { ...change, settings: { ...settings, audio: true } });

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
    const token = share_url.split("#")[1];
    expect(asked.filter((request) => request.includes(token))).toEqual([]);
    expect(await page.title()).toBe("RUROVE");
  }, app.service + share_url);
});

test("the application itself has no way to a shared meeting, and says that it tries", async () => {
  await openPage(app.page, "share/kiyJo205RKaic9nLF49eag#token");
  await app.page.getByRole("heading", { name: sharing.offline }).waitFor();
  await app.page.getByRole("button", { name: sharing.retry }).waitFor();
});
