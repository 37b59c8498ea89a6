import { expect, test, vi } from "vitest";
import { beginSession, endSession } from "../lib/of-session";

test("a hidden window calls its member back, by a notification that leads to it and ends with the session", async () => {
  const bringForward = vi.fn();
  const shown: { title: string; onclick?: () => void; close: () => void }[] = [];
  class FakeNotification {
    static permission = "denied";
    static async requestPermission() {
      FakeNotification.permission = "granted";
    }
    close = vi.fn();
    constructor(readonly title: string) {
      shown.push(this);
    }
  }
  vi.stubGlobal("Notification", FakeNotification);
  vi.stubGlobal("ruroveNotifications", { version: 1, bringForward });
  const hidden = vi.spyOn(document, "hidden", "get").mockReturnValue(true);
  const { ensureNotificationPermission, notify } = await import("./notifications");
  const session = {};
  beginSession(session, null);
  const onOpen = vi.fn();
  const tell = () => notify({ tabTitle: "Ready", title: "Minutes are ready", body: "Weekly", onOpen });

  tell();
  expect([document.title, shown.length]).toEqual(["Ready", 0]);
  expect(await ensureNotificationPermission()).toBe("granted");
  tell();
  shown[0]?.onclick?.();
  expect(bringForward).toHaveBeenCalledBefore(onOpen);
  expect(shown[0]?.close).toHaveBeenCalledOnce();

  tell();
  expect(shown[1]?.close).not.toHaveBeenCalled();
  endSession(session);
  expect(shown[1]?.close).toHaveBeenCalledOnce();
  vi.unstubAllGlobals();
  hidden.mockRestore();
});
