import { useCallback, useRef, useState } from "react";
import { getApiClient } from "../../service/registry";
import { useMeetingsHome } from "../meetings-home-context";
import { actionErrorCode } from "./action-error-code";
import type { MeetingChange } from "./meeting-change";
import { requestChange } from "./request-change";

/** "running": the one before is not done yet, and this one was not begun. */
export type ActionOutcome = "done" | "failed" | "running";

/** Carries out what the member does to a meeting, one thing at a time, and tells the page. */
export function useMeetingAction(codeOf: (error: unknown) => string = actionErrorCode) {
  const { onChanged } = useMeetingsHome();
  const [isBusy, setBusy] = useState(false);
  const [errorCode, setErrorCode] = useState<string | null>(null);
  // A second press may come before the control is drawn disabled.
  const isRunning = useRef(false);

  async function run(change: MeetingChange): Promise<ActionOutcome> {
    if (isRunning.current) return "running";
    isRunning.current = true;
    setBusy(true);
    setErrorCode(null);
    try {
      await requestChange(getApiClient(), change);
    } catch (error) {
      setErrorCode(codeOf(error));
      return "failed";
    } finally {
      isRunning.current = false;
      setBusy(false);
    }
    onChanged(change);
    return "done";
  }

  const clearError = useCallback(() => setErrorCode(null), []);
  return { run, isBusy, errorCode, clearError };
}
