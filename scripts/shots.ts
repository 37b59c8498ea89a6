import { mkdir, rm } from "node:fs/promises";
import { join, relative } from "node:path";
import { LOCALES } from "@rurove/desktop-contract/paths";
import type { Page } from "playwright-core";
import { EXAMPLE_LINK } from "../apps/local-service/src/example/shares";
import { buildApplication, ROOT } from "../workbench/application/build";
import { prepareDesk } from "../workbench/application/desk";
import { signIn } from "../workbench/application/sign-in";
import { ensureTools } from "../workbench/setup/tools";
import { GUEST_SCREENS, SCREENS, type Screen } from "./shots/screens";
import { showScreen } from "./shots/show-screen";

const FOLDER = join(ROOT, "shots");
const THEMES = ["light", "dark"] as const;
const SIZES = { desktop: { width: 1366, height: 768 }, phone: { width: 390, height: 844 } };

/** Makes the window as high as its page: what a page leaves undrawn out of sight would be missing otherwise. */
const stretch = async (page: Page, width: number) => {
  const height = await page.evaluate(() => document.documentElement.scrollHeight);
  await page.setViewportSize({ width, height });
  await page.waitForTimeout(400);
};

/** `before` stands before the path where the page isn't the application's own. */
const takePictures = async (page: Page, { name, path, whole, open }: Screen, before = "#") => {
  for (const locale of LOCALES) {
    for (const theme of THEMES) {
      for (const [size, viewport] of Object.entries(SIZES)) {
        await page.setViewportSize(viewport);
        await showScreen(page, `${before}/${locale}${path}`, theme);
        await open?.(page, locale);
        if (whole) await stretch(page, viewport.width);
        await page.screenshot({ path: join(FOLDER, `${name}-${locale}-${theme}-${size}.png`) });
      }
    }
  }
};

ensureTools("browser", "display");
await buildApplication();
await rm(FOLDER, { recursive: true, force: true });
await mkdir(FOLDER);
const desk = await prepareDesk();
try {
  const { page } = await desk.open();
  await page.locator("input[type=email]").waitFor();
  await takePictures(page, { name: "sign-in", path: "/login" });
  await signIn(page);
  for (const screen of SCREENS) await takePictures(page, screen);
  await desk.systemBrowser.visit(async (guest) => {
    for (const screen of GUEST_SCREENS) await takePictures(guest, screen, "");
  }, desk.service + EXAMPLE_LINK);
} finally {
  await desk.dispose();
}
console.log(`The pictures are in ${relative(process.cwd(), FOLDER)}/`);
process.exit();
