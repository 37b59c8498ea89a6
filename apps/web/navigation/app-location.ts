import { LOCAL_APP_ORIGIN } from "@rurove/desktop-contract/paths";
import { browserOriginOf } from "../desktop/environment";
import { commitAppLocation, getAppLocation, navigateTo, resolveAppUrl } from "./hash-router";

/** The application's location, in the shape of the window's own. */
export const appLocation = {
  get href() {
    return getAppLocation().href;
  },
  set href(url) {
    navigateTo(url);
  },
  /** The web application's, so that an address built from it opens in a browser. */
  get origin() {
    return browserOriginOf() ?? LOCAL_APP_ORIGIN;
  },
  get protocol() {
    return new URL(getAppLocation().href).protocol;
  },
  get host() {
    return new URL(getAppLocation().href).host;
  },
  get hostname() {
    return new URL(getAppLocation().href).hostname;
  },
  get pathname() {
    return getAppLocation().pathname;
  },
  get search() {
    return getAppLocation().search;
  },
  get hash() {
    return getAppLocation().hash;
  },
  assign: (url: string) => navigateTo(url),
  replace: (url: string) => navigateTo(url, "replace"),
  reload: () => window.location.reload(),
  toString: () => getAppLocation().href,
};

type HistoryWrite = (state: unknown, title: string, url?: string | URL | null) => void;

/** Changes the address without navigating: the page on screen stays and is not loaded anew. */
const write =
  (mode: "push" | "replace"): HistoryWrite =>
  (state, _title, url) => {
    const target = url == null ? null : resolveAppUrl(String(url));
    commitAppLocation(mode, state, target ?? getAppLocation(), false);
  };

/** The application's history, in the shape of the window's own. */
export const appHistory = {
  get state(): unknown {
    return window.history.state;
  },
  get length() {
    return window.history.length;
  },
  get scrollRestoration() {
    return window.history.scrollRestoration;
  },
  set scrollRestoration(value) {
    window.history.scrollRestoration = value;
  },
  pushState: write("push"),
  replaceState: write("replace"),
  go: (steps?: number) => window.history.go(steps),
  back: () => window.history.back(),
  forward: () => window.history.forward(),
};

// By name too, for scripts that cannot import, such as those of a test that drives the window.
Object.assign(globalThis, { __ruroveAppLocation: appLocation, __ruroveAppHistory: appHistory });
