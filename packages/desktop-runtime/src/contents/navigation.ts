import { setTimeout as sleep } from "node:timers/promises";
import type * as Electron from "electron";
import { fromBrowser, toBrowser } from "../browser/address";
import type { DevtoolsSession } from "../browser/devtools";
import { isBlank } from "../browser/pages";
import { createEvent } from "../platform-event";
import { shown } from "./frame";
import type { FrameTree } from "./frame-tree";
import { createLeaveNotes } from "./leaving";

/** The shell distinguishes only a load that was called off from one that failed. */
const ABORTED = { code: -3, description: "ERR_ABORTED" };
const FAILED = { code: -2, description: "ERR_FAILED" };

/** Navigations within one document, as the protocol calls them. */
const SAME_DOCUMENT = ["sameDocument", "historySameDocument"];

/** What the browser shows in the place of a page that failed. */
const ERROR_PAGE = "chrome-error:";

/** Documents that the page has made itself. */
const isMade = (url: string) => /^(blob|data):/.test(url);

/** The status of a document that didn't come by http, as none does here. */
const NO_HTTP = -1;

const PATIENCE_MS = 50;

/** A load or reload by the shell, until it has ended. */
interface ShellLoad {
  /** The browser has asked about it or requested its document. What ends before that was another one. */
  isUnderWay: boolean;
  begin(): void;
}

export interface NavigationOptions {
  readonly page: Promise<DevtoolsSession>;
  readonly frames: FrameTree;
  emit(event: string, ...args: unknown[]): void;
  /** The window's close button was pressed; false keeps the window. */
  mayClose(): boolean;
  /** The window stays, although it was asked to close. */
  kept(): void;
}

export interface Navigation {
  /** Settles when the document has loaded, or fails with the reason why it has not. */
  load(url: string): Promise<void>;
  reload(): void;
  /** Closes the page, unless the page itself objects. */
  close(): void;
  isLoading(): boolean;
  /** Starts to follow the page's events. */
  follow(page: DevtoolsSession): void;
  /** Whether a frame's next document may be requested. */
  mayLoad(frameId: string, url: string, redirected: boolean): boolean;
  /** The page wants to stay. */
  vetoed(): void;
  /** The page wanted to go to an address that can't be loaded here. */
  wanted(url: string): void;
  /** The page has gone. */
  end(): void;
}

/** Knows where a page goes and who wants it to, and lets the shell object before it leaves. */
export const createNavigation = ({
  page: attached,
  frames,
  emit,
  mayClose,
  kept,
}: NavigationOptions): Navigation => {
  const notes = createLeaveNotes();
  let loading = false;
  let shellLoad: ShellLoad | null = null;
  /** The page's next document has been let through already. */
  let admitted = false;
  /** The browser has been told that this document is not to be left, and may still be busy with that. */
  let hasStayed = false;
  /** The application has closed the page, which is not gone yet. */
  let closing = false;
  let endLoad: (error?: string) => void = () => {};
  /** The answer to the load that was asked for last: each takes the place of the one before. */
  let lastAnswer: Promise<unknown> | null = null;

  /** Frames that were not to have what the page has made for them. */
  const refused = new Set<string>();

  const frameOf = (frameId: string): Electron.WebFrameMain | null => {
    const frame = frames.find(frameId);
    return frame && shown(frame);
  };

  /** False when a listener objects. */
  const ask = (
    name: string,
    url: string,
    isMainFrame: boolean,
    frame: Electron.WebFrameMain | null,
  ): boolean => {
    // Only the top document runs scripts here, so it is the one that wants to go somewhere.
    const event = createEvent({
      url,
      isMainFrame,
      frame,
      initiator: shown(frames.main),
      isSameDocument: false,
    });
    emit(name, event);
    return !event.defaultPrevented;
  };

  const mayNavigate = (url: string): boolean => {
    const frame = shown(frames.main);
    return ask("will-frame-navigate", url, true, frame) && ask("will-navigate", url, true, frame);
  };

  const mayLoad = (frameId: string, url: string, redirected: boolean): boolean => {
    const isMainFrame = frames.isMain(frameId);
    if (redirected) return ask("will-redirect", url, isMainFrame, frameOf(frameId));
    if (!isMainFrame) return ask("will-frame-navigate", url, false, frameOf(frameId));
    notes.forget();
    if (shellLoad) shellLoad.isUnderWay = true;
    return admitted || shellLoad !== null || mayNavigate(url);
  };

  /** The answer to the browser's question whether the page may be left. */
  const mayLeave = (): boolean => {
    const { leaver, vetoed } = notes.conclude(shellLoad !== null);
    const isAgreed = closing;
    // Whatever else is asked about, a page that is to be closed still has to go when that has ended.
    if (leaver.by === "close") closing = false;
    const wanted = {
      page: () => leaver.by === "page" && mayNavigate(leaver.url),
      shell: () => true,
      // Back, forward and reload belong to a browser.
      user: () => false,
      close: () => isAgreed || mayClose(),
    }[leaver.by]();
    const objection = createEvent();
    if (wanted && vetoed) emit("will-prevent-unload", objection);
    const allowed = wanted && (!vetoed || objection.defaultPrevented);

    if (leaver.by === "shell" && shellLoad) shellLoad.isUnderWay = true;
    if (!allowed) hasStayed = true;
    if (leaver.by !== "close") admitted = allowed;
    else if (!allowed) {
      // The browser has broken it off for the close.
      shellLoad?.begin();
      kept();
    }
    return allowed;
  };

  /**
   * The browser forgets a close that comes while it is still busy with its last question or with another document. One
   * too many does no harm: it arrives before our answer to the question that the first one has raised.
   */
  const closePage = async () => {
    if (closing) return;
    closing = true;
    const page = await attached;
    for (; closing; await sleep(PATIENCE_MS)) page.tell("Page.close");
  };

  /** A load is forgotten during such a question, too. Asked again it begins anew, so each time it gets more time. */
  const beginLoad = async (ask: (page: DevtoolsSession, own: ShellLoad) => void) => {
    const own: ShellLoad = { isUnderWay: false, begin: () => void beginLoad(ask) };
    shellLoad = own;
    const page = await attached;
    let patience = PATIENCE_MS;
    do {
      // A forgotten load still stands in the way of the next.
      if (hasStayed) page.tell("Page.stopLoading");
      ask(page, own);
      await sleep(patience);
      patience *= 2;
    } while (hasStayed && shellLoad === own && !own.isUnderWay);
  };

  /** A close breaks off what is on its way, and only then the browser asks about it: before the page answers this. */
  const untilAsked = (page: DevtoolsSession) =>
    page.send("Runtime.evaluate", { expression: "0" }).catch(() => {});

  const endNavigation = () => {
    notes.forget();
    admitted = false;
  };

  const fail = ({ code, description }: typeof FAILED, url: string) => {
    emit("did-fail-load", createEvent(), code, description, url, true);
    endLoad(description);
  };

  const load = (url: string) =>
    void beginLoad(async (page, own) => {
      const answer = page.send("Page.navigate", { url: toBrowser(url) });
      lastAnswer = answer;
      const { errorText, loaderId } = await answer.catch((error: Error) => ({
        errorText: error.message,
        loaderId: "",
      }));
      if (errorText === `net::${ABORTED.description}`) await untilAsked(page);
      if (lastAnswer !== answer) return;
      if (shellLoad === own && !own.isUnderWay) shellLoad = null;
      // Any other failure shows a page of its own, and is reported with that.
      if (errorText === `net::${ABORTED.description}`) fail(ABORTED, url);
      // The address led to another place in the same document.
      if (!loaderId) endLoad(errorText);
    });

  /**
   * These never become a request that could be held. An empty document takes the place of a refused one, but does not
   * always overtake it: until then the page hides it, and the application never hears of it.
   */
  const answerMade = (page: DevtoolsSession, frameId: string, url: string) => {
    if (mayLoad(frameId, fromBrowser(url), false)) {
      refused.delete(frameId);
      frames.main.post({ kind: "show-frame", url });
    } else {
      refused.add(frameId);
      page.tell("Page.navigate", { frameId, url: "about:blank" });
    }
  };

  const follow = (page: DevtoolsSession) => {
    page.on("Page.frameRequestedNavigation", ({ frameId, url, disposition }) => {
      // A link that wants a tab or window of its own leaves the page where it is.
      if (disposition !== "currentTab") return;
      if (frames.isMain(frameId)) notes.requested(fromBrowser(url));
      else if (isMade(url)) answerMade(page, frameId, url);
    });

    page.on("Page.frameStartedNavigating", ({ frameId, url, navigationType }) => {
      if (isBlank(url)) return;
      const isMainFrame = frames.isMain(frameId);
      const isSameDocument = SAME_DOCUMENT.includes(navigationType);
      if (isMainFrame && !isSameDocument) {
        notes.started();
        loading = true;
      }
      const frame = frameOf(frameId);
      emit(
        "did-start-navigation",
        createEvent({ url: fromBrowser(url), isMainFrame, isSameDocument, frame }),
      );
    });

    page.on("Page.frameNavigated", ({ frame }) => {
      if (refused.has(frame.id) && isMade(frame.url)) return;
      const { url } = frames.commit(frame);
      if (frame.parentId || isBlank(frame.unreachableUrl ?? url)) return;
      hasStayed = false;
      if (shellLoad?.isUnderWay) shellLoad = null;
      endNavigation();
      // The browser asks before it closes a window only when somebody has used the document.
      page.tell("Runtime.evaluate", { expression: "0", userGesture: true });
      page.tell("Page.resetNavigationHistory");
      if (frame.unreachableUrl === undefined) emit("did-navigate", createEvent(), url, NO_HTTP, "");
      else fail(FAILED, fromBrowser(frame.unreachableUrl));
    });

    page.on("Page.navigatedWithinDocument", ({ frameId, url }) => {
      const frame = frames.find(frameId);
      if (!frame) return;
      frame.url = fromBrowser(url);
      emit("did-navigate-in-page", createEvent(), frame.url, frames.isMain(frameId));
    });

    page.on("Page.loadEventFired", () => {
      if (isBlank(frames.main.url) || frames.main.url.startsWith(ERROR_PAGE)) return;
      emit("did-finish-load", createEvent());
      endLoad();
    });

    page.on("Page.frameStoppedLoading", ({ frameId }) => {
      if (!frames.isMain(frameId) || !loading) return;
      loading = false;
      endNavigation();
      const ended = shellLoad;
      if (ended?.isUnderWay)
        void untilAsked(page).then(() => {
          if (shellLoad === ended) shellLoad = null;
        });
      emit("did-stop-loading", createEvent());
    });

    page.on("Page.javascriptDialogOpening", ({ type }) => {
      // The page's own dialogs are the user's to answer.
      if (type !== "beforeunload") return;
      let accept = false;
      try {
        accept = mayLeave();
      } finally {
        // Answered at once, the question is never seen; unanswered, it would stop the page for good.
        page.tell("Page.handleJavaScriptDialog", { accept });
      }
    });
  };

  return {
    load: (url) =>
      new Promise((resolve, reject) => {
        endLoad(ABORTED.description);
        endLoad = (error) => (error ? reject(new Error(`${error} loading '${url}'`)) : resolve());
        load(url);
      }),
    reload() {
      void beginLoad((page) => page.tell("Page.reload"));
    },
    close: () => void closePage(),
    isLoading: () => loading,
    follow,
    mayLoad,
    vetoed: notes.vetoed,
    wanted(url) {
      // Nothing comes of it, so the browser's next question is about something else.
      notes.forget();
      mayNavigate(url);
    },
    end() {
      closing = false;
      shellLoad = null;
      endLoad(ABORTED.description);
    },
  };
};
