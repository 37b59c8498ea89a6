import { expect, test, vi } from "vitest";

test("a hidden window calls its member back, by a notification that leads to it", async () => {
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
  const { ensureNotificationPermission, notifyWhenHidden } = await import("./notifications");
  const notify = () => notifyWhenHidden({ tabTitle: "Ready", title: "Minutes are ready", body: "Weekly" });

  notify();
  expect([document.title, shown.length]).toEqual(["Ready", 0]);
  expect(await ensureNotificationPermission()).toBe("granted");
  notify();
  shown[0]?.onclick?.();
  expect(bringForward).toHaveBeenCalledOnce();
  expect(shown[0]?.close).toHaveBeenCalledOnce();

  hidden.mockReturnValue(false);
  notify();
  expect(shown).toHaveLength(1);
  vi.unstubAllGlobals();
  hidden.mockRestore();
});
