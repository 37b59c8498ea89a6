import type { Locale } from "@rurove/desktop-contract/paths";
import type { App, BrowserWindow } from "electron";
import { localMiniUrl } from "../../wire/local-documents";
import type { BridgeHandlers } from "../bridge/bridge-handlers";
import type { EventPublisher } from "../bridge/event-publisher";
import type { TrustedWindowRegistry } from "../bridge/trusted-window-registry";
import { guardMiniDocument } from "./mini-document";
import { createMiniWindowController, type MiniWindowHandle } from "./mini-window-controller";
import { bringForward } from "./open-window";

export interface InstallMiniWindowOptions {
  readonly main: BrowserWindow;
  readonly app: Pick<App, "on" | "off">;
  /** The one on show: the member may have changed it since the start. */
  readonly locale: () => Locale;
  readonly registry: TrustedWindowRegistry;
  readonly bridge: BridgeHandlers;
  readonly events: EventPublisher;
  readonly claimDocument: (url: string) => boolean;
  /** Creates the window; it does not show yet. */
  readonly openWindow: () => BrowserWindow;
}

/** Lets the small window stand in for the main one, and brings the main one back whatever happens to it. */
export const installMiniWindow = ({
  main,
  app,
  locale,
  registry,
  bridge,
  events,
  claimDocument,
  openWindow,
}: InstallMiniWindowOptions) => {
  const restoreMain = (): void => bringForward(main);
  let small: BrowserWindow | null = null;
  /** Why it lies in front no longer: the main window asks something, or the member has gone back to that. */
  const behind = { question: false, member: false };
  const arrange = (why: Partial<typeof behind>): void => {
    Object.assign(behind, why);
    if (small && !small.isDestroyed()) small.setAlwaysOnTop(!behind.question && !behind.member, "floating");
  };

  const open = (): MiniWindowHandle => {
    const window = openWindow();
    small = window;
    behind.member = false;
    const contents = window.webContents;
    const { id } = contents;
    const url = localMiniUrl(locale());
    const close = (): void => {
      if (!window.isDestroyed()) window.close();
    };
    /** The main window goes only when the small one shows and can be used. */
    const takeOver = (): void => {
      if (window.isDestroyed() || main.isDestroyed() || behind.member) return;
      if (!window.isVisible() || registry.generationOf(id) === undefined) return;
      if (main.isFullScreen()) {
        // Hidden at once, it would leave a black screen behind on macOS, where this takes its time.
        main.once("leave-full-screen", takeOver);
        main.setFullScreen(false);
      } else main.hide();
    };

    guardMiniDocument({
      contents,
      url,
      registry,
      claimDocument,
      admitted() {
        controller.miniReady(contents);
        takeOver();
      },
      lost: close,
    });
    contents.on("did-finish-load", () => controller.miniReady(contents));
    window.once("ready-to-show", () => {
      window.show();
      takeOver();
    });
    window.once("closed", () => {
      controller.miniClosed(contents);
      restoreMain();
    });
    // Whatever becomes of the load, the document's guard hears of it.
    window.loadURL(url).catch(() => {});

    return {
      contents,
      close,
      isDestroyed: () => window.isDestroyed(),
      show() {
        arrange({ member: false });
        window.show();
        window.focus();
        takeOver();
      },
    };
  };

  const controller = createMiniWindowController({
    main: {
      contents: main.webContents,
      restore() {
        arrange({ member: true });
        restoreMain();
      },
    },
    registry,
    events,
    openWindow: open,
  });
  bridge.registerModule("miniWindow", controller.handlers);
  bridge.setCapabilities({ miniWindow: true });

  /** Whoever quits is asked in the main window, and whoever starts the application again looks for it. */
  const showHiddenMain = (): void => {
    if (!main.isDestroyed() && !main.isVisible()) restoreMain();
  };
  app.on("before-quit", showHiddenMain);
  app.on("activate", showHiddenMain);

  return {
    ownerLost: controller.ownerLost,
    /** While the main window asks something, the small one must not cover the question. */
    stepAside: (question: boolean): void => arrange({ question }),
    dispose(): void {
      app.off("before-quit", showHiddenMain);
      app.off("activate", showHiddenMain);
      controller.dispose();
      bridge.registerModule("miniWindow");
    },
  };
};
