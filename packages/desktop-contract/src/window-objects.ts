import type { BotStreams } from "./bot-stream";
import type { DesktopBridge, DesktopEnvironment, DesktopMiniBridge, DesktopNotifications } from "./bridge";
import type { DesktopDownloads } from "./downloads";
import type { LocalApi } from "./local-api";
import type { DesktopUpdateReminder } from "./update-reminder";

/** What the bridge layers put into a page's window, before its first script. */
export interface WindowObjects {
  readonly ruroveDesktopEnvironment: DesktopEnvironment;
  readonly ruroveDesktop: DesktopBridge;
  readonly ruroveLocalApi: LocalApi & BotStreams;
  readonly ruroveDownloads: DesktopDownloads;
  readonly ruroveNotifications: DesktopNotifications;
  readonly ruroveUpdateReminder: DesktopUpdateReminder;
  /** In the small window, and nothing else there. */
  readonly ruroveDesktopMini: DesktopMiniBridge;
}
