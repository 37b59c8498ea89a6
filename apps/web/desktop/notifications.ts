import type { WindowObjects } from "@rurove/desktop-contract/window-objects";
import { flashHiddenTab } from "../brand";
import { ofSession } from "../lib/of-session";

const { ruroveNotifications: notifications } = globalThis as unknown as WindowObjects;

export type NotificationPermissionState = NotificationPermission | "unsupported";

export function notificationPermission(): NotificationPermissionState {
  const permission = globalThis.Notification?.permission ?? "unsupported";
  // The application refuses nobody who asks: there it only means that nobody has asked yet.
  return permission === "denied" ? "default" : permission;
}

/** Asks unless the member has decided already. */
export async function ensureNotificationPermission(): Promise<NotificationPermissionState> {
  if (notificationPermission() === "default") await Notification.requestPermission().catch(() => {});
  return notificationPermission();
}

interface News {
  /** The title of a window that nobody looks at */
  tabTitle: string;
  title: string;
  body: string;
  /** Leads on from there once the window has come forward. */
  onOpen?: () => void;
}

/** They name meetings and lead there, which is nothing for the next member. */
const shown = ofSession(
  () => new Set<Notification>(),
  (all) => {
    for (const notification of all) notification.close();
  },
);

/** Tells the member something wherever he is, as far as he wants to be told. */
export function notify({ tabTitle, title, body, onOpen }: News): void {
  if (document.hidden) flashHiddenTab(tabTitle);
  if (notificationPermission() !== "granted") return;
  try {
    const notification = new Notification(title, { body });
    const own = shown();
    own.add(notification);
    notification.onclose = () => own.delete(notification);
    notification.onclick = () => {
      notifications.bringForward();
      notification.close();
      onOpen?.();
    };
  } catch {
    // The title of the window says it, too.
  }
}
