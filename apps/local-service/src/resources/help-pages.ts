import { readFile } from "node:fs/promises";
import { join } from "node:path";
import { isHelpArticle } from "@rurove/desktop-contract/browser-pages";
import { inEveryLocale } from "../server/in-every-locale";
import type { Resource } from "../service";

/** `npm run build` writes them. */
const BUILT = join(import.meta.dirname, "../../dist/help");

const readFileBuilt = (path: string) => readFile(join(BUILT, path)).catch(() => null);
const readBuilt = async (path: string) => (await readFileBuilt(path))?.toString() ?? null;

/** The help, as the build has written it. */
export const createHelpPages = (): Resource => ({
  pages(web) {
    web.get("/help.css", async (c) =>
      c.body((await readBuilt("help.css")) ?? "", 200, { "content-type": "text/css; charset=utf-8" }),
    );
    web.get("/help-pictures/:name{[a-z-]+\\.[a-z]{2}\\.webp}", async (c) => {
      const picture = await readFileBuilt(`help-pictures/${c.req.param("name")}`);
      return picture ? c.body(new Uint8Array(picture), 200, { "content-type": "image/webp" }) : c.notFound();
    });
    for (const path of ["help", "help/*"])
      web.get(inEveryLocale(`/${path}`), async (c) => {
        const { pathname } = new URL(c.req.url);
        // No other address leads to a file, and none out of the folder.
        const isPage = isHelpArticle({ pathname, search: "", hash: "" });
        const found = isPage ? await readBuilt(`${pathname}.html`) : null;
        if (found) return c.html(found);
        return c.html((await readBuilt(`${c.req.param("locale")}/missing.html`)) ?? "", 404);
      });
  },
});
