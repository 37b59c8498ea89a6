import { readFile } from "node:fs/promises";
import { join } from "node:path";
import { LOCALES } from "@rurove/desktop-contract/paths";
import type { Context } from "hono";
import { html } from "hono/html";
import { getMimeType } from "hono/utils/mime";
import { inEveryLocale } from "../../server/in-every-locale";
import { page } from "../../server/page";
import { found } from "../../server/refusal";
import type { Resource } from "../../service";

/** `npm run build` writes it. */
const BUILT = join(import.meta.dirname, "../../../dist/guest-page");

/** What the build puts beside the document. */
const FILE =
  /^\/(?:(?:guest|signed-in)\.js|icon\.png|styles\.css|scripts\/[\w-]+\.js|fonts\/[\w.-]+\.woff2)$/;

/**
 * Strangers open the page, with words in it that anybody may have said: no script runs but its own, nothing is fetched
 * from elsewhere, and no other site learns of the address or shows the page as a part of its own.
 */
const GUARDED = {
  "content-security-policy": [
    "default-src 'none'",
    "script-src 'self'",
    "style-src 'self'",
    "font-src 'self'",
    "img-src 'self' blob:",
    // Sentences read aloud, and the silence that lets a phone play them.
    "media-src 'self' blob:",
    "connect-src 'self'",
    "base-uri 'none'",
    "form-action 'self'",
    "frame-ancestors 'none'",
  ].join("; "),
  "referrer-policy": "no-referrer",
  "x-robots-tag": "noindex",
  "cross-origin-opener-policy": "same-origin",
  "cache-control": "no-store",
};

/** The language that the browser asks for first, of those that the page speaks. */
const wantedLocale = (c: Context): string => {
  const wanted = (c.req.header("accept-language") ?? "").split(",").map((entry) => entry.trim().slice(0, 2));
  return wanted.find((language) => (LOCALES as readonly string[]).includes(language)) ?? "en";
};

/** The page behind a share link, for browsers. The link's token stands behind the `#` and never comes here. */
export const createGuestPage = (): Resource => ({
  pages(web) {
    const send = async (c: Context, name: string, guards = {}): Promise<Response | null> => {
      const content = await readFile(join(BUILT, name)).catch(() => null);
      if (!content) return null;
      return c.body(new Uint8Array(content), 200, {
        ...guards,
        "content-type": getMimeType(name) ?? "application/octet-stream",
        "x-content-type-options": "nosniff",
      });
    };

    // Browsers take what stands behind the `#` along.
    web.get("/s/:share", (c) =>
      c.redirect(`/${wantedLocale(c)}/share/${encodeURIComponent(c.req.param("share"))}`),
    );

    web.get(inEveryLocale("/share/:share"), async (c) => {
      const missing = html`<p>This page hasn't been built yet: <code>npm run build</code>.</p>`;
      return (await send(c, "guest.html", GUARDED)) ?? c.html(page("en", "RUROVE", missing));
    });

    web.get("/*", async (c, next) => {
      if (!FILE.test(c.req.path)) return next();
      return found(await send(c, c.req.path));
    });
  },
});
