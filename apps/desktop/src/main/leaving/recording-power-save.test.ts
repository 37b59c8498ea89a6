import type { DesktopProtection } from "@rurove/desktop-contract/lifecycle";
import type { WebContents } from "electron";
import { expect, test, vi } from "vitest";
import { createProtection } from "../protection";
import { installRecordingPowerSave } from "./recording-power-save";

test("the display stays on while recording, the page at full speed until all is saved", () => {
  const contents = { isDestroyed: () => false, setBackgroundThrottling: vi.fn() };
  const blocker = { start: vi.fn(() => 7), stop: vi.fn() };
  const protection = createProtection();
  installRecordingPowerSave({
    contents: contents as unknown as WebContents,
    blocker,
    protection,
  });
  const report = (reason: DesktopProtection["reason"]) => {
    protection.report({ reason, sessionId: null }, () => true);
    protection.changed();
    return [blocker.start.mock.calls.length, blocker.stop.mock.calls.length];
  };
  expect(report("unsaved")).toEqual([0, 0]);
  expect(report("recording")).toEqual([1, 0]);
  expect(report("recording")).toEqual([1, 0]);
  expect(report("busy")).toEqual([1, 1]);
  expect(contents.setBackgroundThrottling.mock.calls).toEqual([[false]]);
  expect(report(null)).toEqual([1, 1]);
  expect(contents.setBackgroundThrottling.mock.calls).toEqual([[false], [true]]);
});
