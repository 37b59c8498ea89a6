import { afterAll, beforeAll, expect, test } from "vitest";
import { EXAMPLE_PASSWORD } from "../apps/local-service/src/example/accounts";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { type Desk, prepareDesk } from "./desk";

let desk: Desk;
beforeAll(async () => {
  desk = await prepareDesk();
});
afterAll(() => desk.dispose());

test("a member signs in, and is still signed in after a restart", async () => {
  const first = await desk.open();
  await first.page.getByLabel("メールアドレス").fill("misaki.sato@komorebi.example");
  await first.page.getByLabel("パスワード").fill("wrong-password");
  await first.page.keyboard.press("Enter");
  await first.page.getByRole("alert").waitFor();
  await first.page.getByLabel("パスワード").fill(EXAMPLE_PASSWORD);
  await first.page.keyboard.press("Enter");
  await first.page.getByRole("link", { name: commonMessagesJa.nav.meetings, exact: true }).waitFor();
  expect(await first.quit()).toBe(0);

  const second = await desk.open();
  await second.page.getByRole("link", { name: commonMessagesJa.nav.meetings, exact: true }).waitFor();
  await second.page.screenshot({ path: "/tmp/founder/e2e.png" });
  await second.quit();
});
