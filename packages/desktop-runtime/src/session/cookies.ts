import { EventEmitter } from "node:events";
import type * as Electron from "electron";
import { Cookie, CookieJar, domainMatch } from "tough-cookie";
import type { CookieStoreFile } from "./cookie-store-file";

type Cause = "inserted" | "explicit" | "overwrite" | "expired-overwrite";

const SAME_SITE = { unspecified: undefined, no_restriction: "none", lax: "lax", strict: "strict" } as const;
const sameSiteName = (value: string | undefined): Electron.Cookie["sameSite"] =>
  value === "none" ? "no_restriction" : value === "lax" || value === "strict" ? value : "unspecified";

const view = (cookie: Cookie): Electron.Cookie => {
  const expiry = cookie.expiryTime();
  const session = expiry === undefined || !Number.isFinite(expiry);
  return {
    name: cookie.key,
    value: cookie.value,
    domain: cookie.hostOnly ? (cookie.domain ?? "") : `.${cookie.domain}`,
    hostOnly: cookie.hostOnly ?? false,
    path: cookie.path ?? "/",
    secure: cookie.secure,
    httpOnly: cookie.httpOnly,
    session,
    sameSite: sameSiteName(cookie.sameSite),
    ...(!session && { expirationDate: expiry / 1000 }),
  };
};

/** One by one: what another version has saved otherwise must not sign a member out, or keep him from signing in. */
const savedCookies = (text: string | null): Cookie[] => {
  try {
    const { cookies } = JSON.parse(text ?? "");
    return [...cookies].flatMap((one) => {
      const cookie = Cookie.fromJSON(one);
      return cookie && !Number.isNaN(cookie.expiryTime()) ? [cookie] : [];
    });
  } catch {
    return [];
  }
};

/**
 * The cookies of one partition. Every change is reported in order: a cookie set over another one first reports
 * the removal of the old one.
 */
export class Cookies
  extends EventEmitter
  implements Pick<Electron.Cookies, "get" | "set" | "remove" | "flushStore">
{
  readonly #file: CookieStoreFile | null;
  readonly #loaded: Promise<void>;
  readonly #jar = new CookieJar(undefined, { rejectPublicSuffixes: false });
  #saving: Promise<void> = Promise.resolve();
  #saveQueued = false;

  /** Without a file the cookies live in memory only. */
  constructor(file: CookieStoreFile | null) {
    super();
    this.#file = file;
    this.#loaded = this.#load();
  }

  async get(filter: Electron.CookiesGetFilter): Promise<Electron.Cookie[]> {
    await this.#loaded;
    const { url, domain, ...exact } = filter;
    const found = url ? this.#jar.getCookiesSync(url) : this.#all();
    return found
      .filter((cookie) => !domain || domainMatch(cookie.domain ?? "", domain.replace(/^\./, "")))
      .map(view)
      .filter((cookie) =>
        Object.entries(exact).every(
          ([key, value]) => value === undefined || cookie[key as keyof typeof exact] === value,
        ),
      );
  }

  async set(details: Electron.CookiesSetDetails): Promise<void> {
    await this.#loaded;
    const cookie = new Cookie({
      key: details.name ?? "",
      value: details.value ?? "",
      domain: details.domain?.replace(/^\./, "") || null,
      path: details.path || "/",
      secure: details.secure ?? false,
      httpOnly: details.httpOnly ?? false,
      sameSite: SAME_SITE[details.sameSite ?? "lax"],
      expires: details.expirationDate === undefined ? "Infinity" : new Date(details.expirationDate * 1000),
    });
    if (!this.#store(cookie, details.url)) throw new Error("The cookie was refused");
  }

  async remove(url: string, name: string): Promise<void> {
    await this.#loaded;
    for (const cookie of this.#jar.getCookiesSync(url))
      if (cookie.key === name) this.#delete(cookie, "explicit");
  }

  async flushStore(): Promise<void> {
    await this.#loaded;
    await this.#saving;
  }

  async clear(): Promise<void> {
    await this.#loaded;
    for (const cookie of this.#all()) this.#delete(cookie, "explicit");
  }

  /** Value of the request header "cookie" for this address, or an empty text. */
  async headerFor(url: string): Promise<string> {
    await this.#loaded;
    return this.#jar.getCookieStringSync(url);
  }

  /** Takes in what a response sets; a cookie that is malformed or not the server's to set is dropped. */
  storeResponse(url: string, setCookie: readonly string[]): void {
    for (const text of setCookie) {
      const cookie = Cookie.parse(text);
      if (cookie) this.#store(cookie, url);
    }
  }

  #all(): Cookie[] {
    let all: Cookie[] = [];
    this.#jar.store.getAllCookies((_error, cookies) => {
      all = cookies ?? [];
    });
    return all;
  }

  #store(cookie: Cookie, url: string): boolean {
    // A "max-age" counts from now; left as it is, the jar would count it from the last use.
    const expiry = cookie.expiryTime(new Date());
    cookie.maxAge = null;
    cookie.expires =
      expiry === undefined || expiry === Number.POSITIVE_INFINITY
        ? "Infinity"
        : new Date(Math.max(0, expiry));

    const before = this.#all();
    const stored = this.#jar.setCookieSync(cookie, url, { ignoreError: true });
    if (!stored) return false;
    const replaced = before.find(
      ({ key, domain, path }) => key === stored.key && domain === stored.domain && path === stored.path,
    );
    const expired = expiry !== undefined && expiry <= Date.now();
    if (replaced) this.#report(replaced, expired ? "expired-overwrite" : "overwrite", true);
    if (expired) this.#forget(stored);
    else this.#report(stored, "inserted", false);
    this.#save();
    return true;
  }

  #delete(cookie: Cookie, cause: Cause): void {
    this.#forget(cookie);
    this.#report(cookie, cause, true);
    this.#save();
  }

  #forget({ domain, path, key }: Cookie): void {
    this.#jar.store.removeCookie(domain, path, key, () => {});
  }

  #report(cookie: Cookie, cause: Cause, removed: boolean): void {
    this.emit("changed", {}, view(cookie), cause, removed);
  }

  async #load(): Promise<void> {
    const saved = await this.#file?.read();
    for (const cookie of savedCookies(saved ?? null)) this.#jar.store.putCookie(cookie, () => {});
  }

  /** One write at a time; changes made while it runs go out together with the next. */
  #save(): void {
    const file = this.#file;
    if (!file || this.#saveQueued) return;
    this.#saveQueued = true;
    this.#saving = this.#saving.then(async () => {
      this.#saveQueued = false;
      const { cookies, ...jar } = this.#jar.serializeSync() ?? { cookies: [] };
      // Cookies without an expiry end with the browsing session.
      await file.write(
        JSON.stringify({
          ...jar,
          cookies: cookies.filter(({ expires }) => expires && expires !== "Infinity"),
        }),
      );
    });
  }
}
