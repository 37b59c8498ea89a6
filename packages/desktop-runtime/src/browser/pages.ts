import { setTimeout as sleep } from "node:timers/promises";
import { FIRST_ADDRESS } from "./address";
import type { Devtools, DevtoolsSession } from "./devtools";

/** A page of the browser, at first empty. */
export interface Page {
  readonly id: string;
  readonly session: DevtoolsSession;
  /** Until the page loads something, its window's title contains this and no other window's does. */
  readonly title: string;
  /** Its process has died; the page can be loaded again. */
  onCrash(listener: () => void): void;
  onGone(listener: () => void): void;
}

export interface Pages {
  /** The page that the browser started with. */
  readonly first: Promise<Page>;
  /** That page, and then a new one for each call. */
  open(): Promise<Page>;
}

/** A page on its way is called by the place that it comes from. */
const FIRST_TITLE = new URL(FIRST_ADDRESS).host;

/** So that our own windows can be told from those that a page tries to open. */
const OWN_ADDRESS = "about:blank#window-";

/** Nothing that anybody asked for yet. */
export const isBlank = (address: string): boolean =>
  address === "about:blank" || address.startsWith(OWN_ADDRESS) || address === FIRST_ADDRESS;

const RETRY_MS = 50;

export const attachPages = ({ browser, onClose }: Devtools): Pages => {
  const listeners = new Map<string, { crash: (() => void)[]; gone: (() => void)[] }>();
  /** The pages that were handed out. */
  const owned = new Map<string, DevtoolsSession>();
  /** Attached and stopped until they turn out to be ours, or are refused. */
  const unclaimed = new Map<string, DevtoolsSession>();
  let awaited: { isAt(url: string): boolean; claim(id: string): void } | null = null;
  let lastNumber = 0;

  const claim = (id: string, title: string): Page => {
    const own = unclaimed.get(id) as DevtoolsSession;
    const heard = { crash: [] as (() => void)[], gone: [] as (() => void)[] };
    unclaimed.delete(id);
    owned.set(id, own);
    listeners.set(id, heard);
    return {
      id,
      title,
      session: own,
      onCrash: (listener) => heard.crash.push(listener),
      onGone: (listener) => heard.gone.push(listener),
    };
  };

  /** A stopped page also stops the one that opened it, so it has to run for the moment that it still has. */
  const refuseUnclaimed = () => {
    for (const [targetId, page] of unclaimed) {
      page.tell("Fetch.enable", {});
      page.tell("Runtime.runIfWaitingForDebugger");
      browser.tell("Target.closeTarget", { targetId });
    }
    unclaimed.clear();
  };

  const first = new Promise<Page>((resolve) => {
    // It may be stopped before it has reached any address.
    awaited = { isAt: () => true, claim: (id) => resolve(claim(id, FIRST_TITLE)) };
  });

  /** An address is known either at once or a moment later. */
  const consider = (targetId: string, url: string) => {
    if (!unclaimed.has(targetId) || !awaited?.isAt(url)) return;
    awaited.claim(targetId);
    awaited = null;
    refuseUnclaimed();
  };

  browser.on("Target.attachedToTarget", ({ sessionId, targetInfo: { targetId, url } }) => {
    unclaimed.set(targetId, browser.child(sessionId));
    if (awaited) consider(targetId, url);
    else refuseUnclaimed();
  });
  browser.on("Target.targetInfoChanged", ({ targetInfo: { targetId, url } }) => consider(targetId, url));
  browser.on("Target.targetCrashed", ({ targetId }) => {
    for (const listener of listeners.get(targetId)?.crash ?? []) listener();
  });

  const forget = (targetId: string) => {
    const heard = listeners.get(targetId);
    for (const pages of [listeners, owned, unclaimed]) pages.delete(targetId);
    for (const listener of heard?.gone ?? []) listener();
  };
  browser.on("Target.detachedFromTarget", ({ targetId = "" }) => forget(targetId));
  onClose(() => {
    for (const targetId of [...listeners.keys()]) forget(targetId);
  });

  const filter = [{ type: "page" }];
  browser.tell("Target.setDiscoverTargets", { discover: true, filter });
  browser.tell("Target.setAutoAttach", {
    autoAttach: true,
    waitForDebuggerOnStart: true,
    flatten: true,
    filter,
  });

  /** Only a page can open a window without the browser's own bars and buttons. */
  const openFromPage = async (address: string) => {
    const expression = `window.open(${JSON.stringify(address)}, "_blank", "popup,noopener")`;
    for (;;) {
      const [opener] = owned.values();
      // The browser ends with its last window, and the application with the browser.
      if (!opener) return;
      try {
        await opener.send("Runtime.evaluate", { expression, userGesture: true });
        return;
      } catch {
        // A page that is just being replaced cannot do it; the next one can.
        await sleep(RETRY_MS);
      }
    }
  };

  const openAnother = () =>
    new Promise<Page>((resolve) => {
      lastNumber += 1;
      const address = `${OWN_ADDRESS}${lastNumber}-`;
      awaited = { isAt: (url) => url === address, claim: (id) => resolve(claim(id, address)) };
      void openFromPage(address);
    });

  let last: Promise<Page> | null = null;
  return {
    first,
    open() {
      // One after the other, so that no two windows can be taken for each other.
      last = last ? last.then(openAnother, openAnother) : first;
      return last;
    },
  };
};
