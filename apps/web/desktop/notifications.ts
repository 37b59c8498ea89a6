import type { WindowObjects } from "@rurove/desktop-contract/window-objects";
import { flashHiddenTab } from "../brand";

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

/** Calls the member back to a window that nobody looks at. */
export function notifyWhenHidden({
  tabTitle,
  title,
  body,
}: {
  tabTitle: string;
  title: string;
  body: string;
}): void {
  if (!document.hidden) return;
  flashHiddenTab(tabTitle);
  if (notificationPermission() !== "granted") return;
  try {
    const notification = new Notification(title, { body });
    notification.onclick = () => {
      notifications.bringForward();
      notification.close();
    };
  } catch {
    // The title of the window says it, too.
  }
}
