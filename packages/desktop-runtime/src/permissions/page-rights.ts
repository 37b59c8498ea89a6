import type * as Electron from "electron";
import { PAGE_ORIGIN } from "../browser/address";
import type { DevtoolsSession } from "../browser/devtools";
import type { WindowRight } from "../page/ask-for-window-rights";
import type { DisplayRequest, RightRequest } from "../page/rights";
import type { BrowsingSession } from "../session/browsing-session";
import type { SystemAudio } from "./system-audio";

/** A page that is not told "no" in advance would let the browser ask the user. */
const REFUSED = [
  "geolocation",
  "notifications",
  "midi",
  "camera",
  "microphone",
  "speaker-selection",
  "background-fetch",
  "background-sync",
  "persistent-storage",
  "ambient-light-sensor",
  "accelerometer",
  "gyroscope",
  "magnetometer",
  "screen-wake-lock",
  "nfc",
  "display-capture",
  "clipboard-read",
  "clipboard-write",
  "payment-handler",
  "idle-detection",
  "periodic-background-sync",
  "system-wake-lock",
  "storage-access",
  "window-management",
  "local-fonts",
  "top-level-storage-access",
  "captured-surface-control",
  "keyboard-lock",
  "pointer-lock",
  "web-app-installation",
];

/** Where a page may connect to is its policy's business; the display is kept on for the shell, not for the page. */
const GRANTED = ["local-network-access", "local-network", "loopback-network", "screen-wake-lock"];

type AnyRequest = RightRequest | { readonly permission: WindowRight; readonly mediaTypes?: undefined };

/** The browser's names for what the platform calls otherwise. */
const namesOf = ({ permission, mediaTypes = [] }: AnyRequest): string[] => {
  if (permission === "clipboard-sanitized-write") return ["clipboard-write"];
  if (permission === "notifications") return ["notifications"];
  return mediaTypes.map((type) => (type === "audio" ? "microphone" : "camera"));
};

export interface Requester {
  readonly contents: Electron.WebContents;
  readonly frame: Electron.WebFrameMain;
  readonly session: BrowsingSession;
  /** The user has just pressed something in the page. */
  readonly userGesture: boolean;
}

/** Lets the shell decide what a page may do, and tells the browser. */
export const createPageRights = (browser: DevtoolsSession, systemAudio: SystemAudio) => {
  for (const name of REFUSED)
    browser.tell("Browser.setPermission", { permission: { name }, setting: "denied" });

  const set = (name: string, setting: "granted" | "denied") =>
    browser.send("Browser.setPermission", { permission: { name }, setting, origin: PAGE_ORIGIN });
  for (const name of GRANTED) void set(name, "granted").catch(() => {});

  return {
    async request({ contents, frame, session }: Requester, request: AnyRequest): Promise<boolean> {
      const details = {
        isMainFrame: true,
        requestingUrl: frame.url,
        securityOrigin: `${frame.origin}/`,
        mediaTypes: [...(request.mediaTypes ?? [])],
      };
      const granted = await new Promise<boolean>((resolve) => {
        if (session.permissionRequest)
          session.permissionRequest(contents, request.permission, resolve, details);
        else resolve(false);
      });
      if (granted) await Promise.all(namesOf(request).map((name) => set(name, "granted")));
      return granted;
    },

    async captureDisplay(
      { frame, session, userGesture }: Requester,
      request: DisplayRequest,
    ): Promise<string | null> {
      const streams = await new Promise<Electron.Streams | null>((resolve) => {
        const { audio: audioRequested, video: videoRequested } = request;
        const details = {
          frame,
          securityOrigin: `${frame.origin}/`,
          audioRequested,
          videoRequested,
          userGesture,
        };
        if (session.displayMediaRequest) session.displayMediaRequest(details, resolve);
        else resolve(null);
      });
      if (streams?.audio !== "loopback") return null;
      await set("microphone", "granted");
      return systemAudio.open();
    },

    inputLost: systemAudio.inputLost,

    /**
     * What a new document may have without asking again. Rights belong to the origin that all windows share, so one
     * page's "no" must not take away what another one is using.
     */
    async refresh({ contents, frame, session }: Requester): Promise<void> {
      const holds = (permission: RightRequest["permission"], details = {}) =>
        session.permissionCheck?.(contents, permission, frame.origin, {
          isMainFrame: true,
          requestingUrl: frame.url,
          ...details,
        });
      if (holds("notifications")) await set("notifications", "granted");
      if (holds("media", { mediaType: "audio", securityOrigin: `${frame.origin}/` })) {
        await set("microphone", "granted");
      }
    },
  };
};

export type PageRights = ReturnType<typeof createPageRights>;
