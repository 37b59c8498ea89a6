import type { App, BrowserWindow } from "electron";
import { isLocalMainDocument } from "../../wire/local-documents";
import type { BridgeHandlers } from "../bridge/bridge-handlers";
import type { EventPublisher } from "../bridge/event-publisher";
import type { TrustedWindowRegistry } from "../bridge/trusted-window-registry";
import { ABORTED } from "../pages/local-status";
import type { ProtectionReports } from "../protection";
import { createDeferredGesture, type Leaving } from "./deferred-gesture";
import { createNativeLifecycle, type GuardedAction, type NativeLifecycle } from "./native-lifecycle";

export interface InstallNativeLifecycleOptions {
  readonly window: BrowserWindow;
  readonly app: Pick<App, "on" | "off" | "quit">;
  readonly registry: TrustedWindowRegistry;
  readonly bridge: BridgeHandlers;
  readonly events: EventPublisher;
  readonly protection: ProtectionReports;
  readonly ownerEpoch: () => unknown;
  /** The status page has nothing to lose. */
  readonly showsStatusPage: () => boolean;
  readonly entryUrl: () => string;
}

export interface InstalledNativeLifecycle {
  readonly guard: NativeLifecycle;
  /** Asks the page as the user's own gesture would. */
  request(action: GuardedAction): void;
  /** Tells when the page begins and ends to ask its user. */
  onAsking(listener: (on: boolean) => void): void;
  /** What to do once the page has agreed to restart for an update. */
  onUpdateAllowed(install: () => void): void;
  /** To be called when a navigation was called off. */
  retained(): void;
  /** To be called when the page is gone. */
  dispose(): void;
}

/** Puts every way to end or replace the main window's page through the guard. Goes before the navigation guards. */
export const installNativeLifecycle = ({
  window,
  app,
  registry,
  bridge,
  events,
  protection,
  ownerEpoch,
  showsStatusPage,
  entryUrl,
}: InstallNativeLifecycleOptions): InstalledNativeLifecycle => {
  const contents = window.webContents;
  const deferred = createDeferredGesture();
  let disposed = false;
  let navigating = false;
  /** It has crashed, or the browser shows an error in its place. */
  let pageLost = false;
  /** An allowed quit is closing the windows. */
  let quitting = false;
  /** What is being done when the page objects although it has agreed. An update is called off then. */
  let underWay: GuardedAction = "reload";
  let installUpdate = (): void => {};
  const askingListeners: ((on: boolean) => void)[] = [];

  const gestures: Record<GuardedAction, () => void> = {
    close: () => window.close(),
    reload() {
      // What a page has written into its address by itself, nobody could load.
      if (showsStatusPage() || isLocalMainDocument(contents.getURL())) contents.reload();
      else contents.loadURL(entryUrl()).catch(() => {});
    },
    update: () => installUpdate(),
    quit() {
      quitting = true;
      try {
        app.quit();
      } finally {
        quitting = false;
      }
    },
  };
  const guard = createNativeLifecycle({
    contents,
    registry,
    events,
    protection,
    ownerEpoch,
    asking(on) {
      for (const listener of askingListeners) listener(on);
    },
    execute(action) {
      if (action !== "update") underWay = action;
      gestures[action]();
    },
  });

  /** Nobody is there to be asked: not even a page of ours that has lost its trust may keep the user in. */
  const isUnguarded = (): boolean =>
    pageLost || showsStatusPage() || (!navigating && registry.generationOf(contents.id) === undefined);

  const forgetPage = (): void => {
    deferred.drop();
    guard.forget();
    protection.changed();
  };

  const request = (action: GuardedAction): void => {
    if (disposed || window.isDestroyed()) return;
    if (isUnguarded() && action !== "update") gestures[action]();
    else guard.intercept(action);
  };

  const resumeDeferred = (): void => {
    const action = deferred.take();
    if (action) request(action);
  };

  /** Runs when everybody else has heard of the current event too, the registry first of all. */
  const afterwards = (act: () => void): void =>
    queueMicrotask(() => {
      if (!disposed) act();
    });

  /** The document is still there and trusted again, but what it had reported is forgotten. */
  const retained = (): void =>
    afterwards(() => {
      const generation = registry.generationOf(contents.id);
      if (!navigating || generation === undefined || contents.isLoadingMainFrame()) return;
      navigating = false;
      // The page answers this with a fresh report.
      events.publish(contents, "onCapabilitiesChanged", bridge.capabilities, generation);
      resumeDeferred();
    });

  const hold = (action: Leaving, gesture: { preventDefault(): void }): void => {
    if (quitting || isUnguarded()) return;
    if (navigating) {
      gesture.preventDefault();
      deferred.hold(action);
      retained();
    } else {
      guard.intercept(action, () => gesture.preventDefault());
    }
  };

  const onQuit = (event: { preventDefault(): void }): void => hold("quit", event);
  app.on("before-quit", onQuit);
  window.on("close", (event) => hold("close", event));

  contents.on("before-input-event", (event, { type, key, control, meta }) => {
    if (type !== "keyDown" || !(key === "F5" || ((control || meta) && key.toLowerCase() === "r"))) return;
    event.preventDefault();
    request("reload");
  });

  contents.on("did-start-navigation", ({ isMainFrame, isSameDocument }) => {
    if (!isMainFrame || isSameDocument) return;
    navigating = true;
    forgetPage();
  });
  contents.on("did-stop-loading", retained);
  contents.on("did-navigate", () => {
    navigating = false;
    pageLost = false;
    afterwards(() => {
      // Any other page is asked once it has reported: only then does it listen.
      if (showsStatusPage()) resumeDeferred();
    });
  });
  contents.on("did-fail-load", (_event, code, _description, _url, isMainFrame) => {
    if (!isMainFrame || code === ABORTED) return;
    navigating = false;
    pageLost = true;
    // The status page may be missing as well.
    afterwards(resumeDeferred);
  });
  contents.on("render-process-gone", () => {
    navigating = false;
    pageLost = true;
    forgetPage();
  });
  contents.on("will-prevent-unload", (event) => {
    if (guard.updateShutdown.retire("native_install_refused")) return;
    // This lets the page go.
    if (isUnguarded()) return event.preventDefault();
    // The page has more to lose than it was asked about, or wanted to reload by itself.
    const again = underWay;
    underWay = "reload";
    request(again);
  });

  bridge.registerModule("lifecycle", {
    setProtection(value, event) {
      guard.setProtection(value, event);
      resumeDeferred();
      protection.changed();
      return null;
    },
    resolveClose: guard.resolveClose,
  });
  bridge.setCapabilities({ lifecycle: "available" });

  return {
    guard,
    request,
    retained,
    onUpdateAllowed(install) {
      installUpdate = install;
    },
    onAsking(listener) {
      askingListeners.push(listener);
    },
    dispose() {
      if (disposed) return;
      disposed = true;
      deferred.drop();
      guard.dispose();
      app.off("before-quit", onQuit);
      bridge.setCapabilities({ lifecycle: "unavailable" });
      bridge.registerModule("lifecycle");
    },
  };
};
