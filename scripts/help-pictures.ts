import { readdir, readFile } from "node:fs/promises";
import { join } from "node:path";
import { LOCALES } from "@rurove/desktop-contract/paths";
import { DRAWINGS, drawingPage } from "../apps/web/help-articles/build/drawings/drawings";
import { ARTICLES } from "../apps/web/help-articles/build/read-articles";
import { buildApplication } from "../workbench/application/build";
import { prepareDesk } from "../workbench/application/desk";
import { signIn } from "../workbench/application/sign-in";
import { ensureTools } from "../workbench/setup/tools";
import { createCamera } from "./help-pictures/camera";
import { EXAMPLES, PICTURES } from "./help-pictures/pictures";
import { showScreen } from "./shots/show-screen";

/** Those named, or all. */
const named = process.argv.slice(2);
const isWanted = (shot: string) => !named.length || named.includes(shot);
const unknown = named.filter((name) => ![...DRAWINGS, ...PICTURES.map(({ shot }) => shot)].includes(name));
if (unknown.length) throw new Error(`There is no picture called ${unknown.join(" or ")}.`);

/** Where the article that shows it looks for a picture. */
const folderOf = new Map<string, string>();
for (const slug of await readdir(ARTICLES)) {
  const structure = await readFile(join(ARTICLES, slug, "structure.json"), "utf8");
  for (const [, shot = ""] of structure.matchAll(/"shot": "([^"]+)"/g))
    folderOf.set(shot, join(ARTICLES, slug));
}
const fileOf = (shot: string, locale: string): string => {
  const folder = folderOf.get(shot);
  if (!folder) throw new Error(`No article shows ${shot}`);
  return join(folder, `${shot}.${locale}.webp`);
};

ensureTools("browser", "display", "sound");
await buildApplication();
const desk = await prepareDesk();

const openFor = async (account: string) => {
  const { page } = await desk.open({ profile: join(desk.folder, account) });
  await page.locator("input[type=email]").waitFor();
  const camera = await createCamera(page);
  await signIn(page, account);
  return { page, camera };
};
const opened = new Map<string, ReturnType<typeof openFor>>();

try {
  await desk.systemBrowser.visit(async (page) => {
    const camera = await createCamera(page);
    for (const shot of DRAWINGS.filter(isWanted)) {
      for (const locale of LOCALES) {
        await page.setContent(drawingPage(shot, locale));
        await camera.take(fileOf(shot, locale), [page.locator("body")]);
      }
    }
  }, "about:blank");

  await desk.startSound();
  // His own have run out, and each of his screens would say so.
  await desk.lever("member", { email: EXAMPLES.en.accounts.recorder, quota: { credit_used: 0 } });
  for (const { shot, as = "member", path, open, parts, close } of PICTURES) {
    if (!isWanted(shot)) continue;
    for (const locale of LOCALES) {
      const example = EXAMPLES[locale];
      const account = example.accounts[as];
      const application = opened.get(account) ?? openFor(account);
      opened.set(account, application);
      const { page, camera } = await application;
      try {
        await showScreen(page, `#/${locale}${path(example)}`, "light");
        await open?.(page, locale);
        await camera.take(fileOf(shot, locale), parts?.(page, locale));
        await close?.(page, locale);
      } catch (error) {
        throw new Error(`No picture of ${shot} in ${locale}`, { cause: error });
      }
    }
  }
} finally {
  await desk.dispose();
}
process.exit();
