import { useTranslations } from "../messages";
import { useChange } from "../saving/use-change";
import { changeErrorCode } from "../service/refusal";
import { useMeetingActionHost } from "./action-host";
import { changeOfMeeting, type MeetingChange } from "./meeting-change";

/** Carries out what the member does to a meeting, one thing at a time, and tells the page. */
export function useMeetingChange() {
  const t = useTranslations("common.sessions");
  const { refresh, showSuccess } = useMeetingActionHost();
  const { isBusy, error, forgetError, run } = useChange();
  return {
    isBusy,
    /** Why the last one was refused */
    errorCode: error === null ? null : changeErrorCode(error),
    clearError: forgetError,
    /** Whether there is nothing left to do. `title` names the meeting, should it fail after its row has gone. */
    async run(
      change: MeetingChange,
      title: string,
      onFailed?: (errorCode: string) => void,
    ): Promise<boolean> {
      const request = changeOfMeeting(change, title);
      const isDone = await run({
        ...request,
        onDone(result) {
          request.onDone?.(result);
          showSuccess(t(successOf(change)));
          void refresh(change);
        },
        onFailed: (refused) => onFailed?.(changeErrorCode(refused)),
      });
      return isDone !== null;
    },
  };
}

function successOf(change: MeetingChange) {
  if (change.action !== "favorite") return `${change.action}Success` as const;
  return change.favorite ? "favorited" : "unfavorited";
}
