import type { DesktopNotifications } from "@rurove/desktop-contract/bridge";

/** Asks outside of the window, and only while nobody looks at it. Whoever clicks comes back to the recording. */
export function notifyPresenceCheck(text: string): void {
  if (!document.hidden || globalThis.Notification?.permission !== "granted") return;
  const { ruroveNotifications: shell } = globalThis as { ruroveNotifications?: DesktopNotifications };
  try {
    const notification = new Notification(text, { tag: "rurove-presence" });
    notification.onclick = () => {
      if (!shell) return;
      shell.bringForward();
      notification.close();
    };
  } catch {
    // The question stands in the window, too.
  }
}
