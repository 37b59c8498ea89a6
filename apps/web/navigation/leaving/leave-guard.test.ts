// @vitest-environment node
import { join } from "node:path";
import { findBrowser } from "@rurove/desktop-runtime/launch/find-browser";
import { build } from "esbuild";
import { type Browser, chromium, type Page } from "playwright-core";
import { afterAll, beforeAll, beforeEach, expect, it } from "vitest";

// Only a real engine has the history, its events and their order.

let browser: Browser;
let script: string;
let page: Page;

beforeAll(async () => {
  const bundle = await build({
    entryPoints: [join(import.meta.dirname, "testing/guarded-page.tsx")],
    bundle: true,
    write: false,
    jsx: "automatic",
    define: { "process.env.NODE_ENV": '"production"' },
  });
  script = bundle.outputFiles[0]?.text ?? "";
  browser = await chromium.launch({ executablePath: findBrowser() ?? undefined, args: ["--no-sandbox"] });
});
afterAll(() => browser?.close());

/** On the guarded page, with /ja/meetings before it. */
beforeEach(async () => {
  page = await browser.newPage();
  const body = '<!doctype html><div id="root"></div><script src="/app.js"></script>';
  await page.route("http://localhost/**", (route) =>
    route.request().url().endsWith("app.js")
      ? route.fulfill({ contentType: "text/javascript", body: script })
      : route.fulfill({ contentType: "text/html", body }),
  );
  await page.goto("http://localhost/#/ja/meetings");
  await page.click("text=folders");
  return () => page.close();
});

const goBack = async () => {
  await page.evaluate(() => history.back());
  // The engine reports the step in a later task, and the restored fragment after that.
  await page.waitForTimeout(100);
};
const shown = async () => [await page.textContent("h1"), await page.textContent("output")];
const press = (name: string) => page.getByRole("button", { name, exact: true }).click();

it("asks in the page's own way before Back, and then goes to the page before", async () => {
  await press("record");
  const before = await shown();
  await goBack();
  await expect.poll(shown).toEqual(before);
  await press("stay");
  await goBack();
  await press("leave");
  await expect.poll(shown).toEqual(["/ja/meetings", "3"]);
});

it("keeps unsaved edits as they are when Back is refused, and adds nothing to go Back to", async () => {
  await press("edit");
  const before = await shown();
  for (let times = 0; times < 2; times++) {
    await goBack();
    await expect.poll(shown).toEqual(before);
    await press("keep");
  }
  await goBack();
  await press("discard");
  await expect.poll(shown).toEqual(["/ja/meetings", "3"]);
});

it.each(["record", "edit"])(
  "closes only the phone screen over a page with work at stake (%s)",
  async (stake) => {
    await press(stake);
    await press("open screen");
    const before = await shown();
    await goBack();
    await page.getByText("screen", { exact: true }).waitFor({ state: "detached" });
    await expect.poll(shown).toEqual(before);
    expect(await page.getByText(/^(leave|discard)$/).count()).toBe(0);
  },
);

it.each([
  ["record", "leave"],
  ["edit", "discard"],
])("asks before a link and then follows it (%s)", async (stake, consent) => {
  await press(stake);
  await page.click("text=items");
  expect((await shown())[0]).toBe("/ja/folders");
  await press(consent);
  await expect.poll(async () => (await shown())[0]).toBe("/ja/items");
});
