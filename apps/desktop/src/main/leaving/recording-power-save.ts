import type { PowerSaveBlocker, WebContents } from "electron";
import type { Protection } from "../protection";

export interface RecordingPowerSaveOptions {
  readonly contents: WebContents;
  readonly blocker: Pick<PowerSaveBlocker, "start" | "stop">;
  readonly protection: Protection;
}

/**
 * While a meeting is recorded the display stays on, and the page runs at full speed in a window that nobody sees:
 * slowed down, it would lose its place at the service. That lasts until everything is saved.
 */
export const installRecordingPowerSave = ({ contents, blocker, protection }: RecordingPowerSaveOptions) => {
  let display: number | null = null;
  let throttled = true;

  const keepDisplayOn = (on: boolean): void => {
    if (on) display ??= blocker.start("prevent-display-sleep");
    else if (display !== null) {
      blocker.stop(display);
      display = null;
    }
  };

  protection.onChange(() => {
    const reason = protection.current()?.reason;
    keepDisplayOn(reason === "recording");
    const idle = reason !== "recording" && reason !== "busy";
    if (idle === throttled || contents.isDestroyed()) return;
    throttled = idle;
    contents.setBackgroundThrottling(idle);
  });
  return { dispose: () => keepDisplayOn(false) };
};
