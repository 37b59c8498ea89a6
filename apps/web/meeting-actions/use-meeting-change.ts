import { useCallback, useRef, useState } from "react";
import { useIsHere } from "../lib/use-is-here";
import { useTranslations } from "../messages";
import { sendChange } from "../saving/send-change";
import { changeErrorCode } from "../service/refusal";
import { useMeetingActionHost } from "./action-host";
import { changeOfMeeting, isOutdated, type MeetingChange } from "./meeting-change";

/** "running": the one before is not done yet, and this one was not begun. */
type ChangeOutcome = "done" | "running" | { errorCode: string };

/** Carries out what the member does to a meeting, one thing at a time, and tells the page. */
export function useMeetingChange(codeOf: (error: unknown) => string = changeErrorCode) {
  const t = useTranslations("common.sessions");
  const isHere = useIsHere();
  const { refresh, showSuccess } = useMeetingActionHost();
  const [isBusy, setBusy] = useState(false);
  const [errorCode, setErrorCode] = useState<string | null>(null);
  // A second press may come before the control is drawn disabled.
  const isRunning = useRef(false);

  /** `title` names the meeting, should it fail after its row has gone. */
  async function run(change: MeetingChange, title: string): Promise<ChangeOutcome> {
    if (isRunning.current) return "running";
    isRunning.current = true;
    setBusy(true);
    setErrorCode(null);
    try {
      await sendChange(changeOfMeeting(change, title), isHere);
    } catch (error) {
      const code = codeOf(error);
      setErrorCode(code);
      if (isOutdated(error)) void refresh();
      return { errorCode: code };
    } finally {
      isRunning.current = false;
      setBusy(false);
    }
    showSuccess(t(successOf(change)));
    void refresh(change);
    return "done";
  }

  const clearError = useCallback(() => setErrorCode(null), []);
  return { run, isBusy, errorCode, clearError };
}

function successOf(change: MeetingChange) {
  if (change.action !== "favorite") return `${change.action}Success` as const;
  return change.favorite ? "favorited" : "unfavorited";
}
