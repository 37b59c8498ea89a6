import { html } from "hono/html";
import { inEveryLocale } from "../server/in-every-locale";
import { page } from "../server/page";
import { findSession, memberOf } from "../server/session";
import type { Resource, Service } from "../service";

/** Web pages that the application only opens: they tell which one it was. */
const ECHOED = [
  "org-admin/*",
  "org-admin",
  "redado-admin/*",
  "redado-admin",
  "invite/*",
  "forgot-password",
  "meetings",
];

/** The web application of the service, as far as the desktop application sends people there. */
export const createWebPages = ({ store }: Service): Resource => ({
  pages(web) {
    /** Where the web application begins; the desktop application reads the member's role from it. */
    web.get(inEveryLocale(""), (c) => {
      const { locale } = c.req.param();
      const signIn = findSession(c, store);
      if (!signIn) return c.redirect(`/${locale}/login`);
      const isAdmin = memberOf(store, signIn)?.role === "admin";
      return c.redirect(`/${locale}/${isAdmin ? "org-admin" : "meetings"}`);
    });

    for (const path of ECHOED.map((tail) => inEveryLocale(`/${tail}`))) {
      web.get(path, (c) => {
        const { pathname, search } = new URL(c.req.url);
        return c.html(page(c.req.param("locale") ?? "en", "RUROVE", html`<p>${pathname}${search}</p>`));
      });
    }
  },
});
