import { useTranslations } from "../messages";
import {
  type ChangeableMeeting,
  canDeleteSession,
  canManageSession,
  isBusyMeeting,
} from "./facts/meeting-rules";

/** Below a meeting's actions: why some are missing, and what went wrong with the last one. */
export function MeetingActionNotes({ row, errorCode }: { row: ChangeableMeeting; errorCode: string | null }) {
  const t = useTranslations("common.sessions");
  const mustWait = isBusyMeeting(row) && !canManageSession(row) && !canDeleteSession(row);
  return (
    <>
      {mustWait && <p className="phrase px-2.5 py-2 text-ink-600 text-xs">{t("activeMeetingHint")}</p>}
      {errorCode && (
        <p role="alert" className="phrase px-2.5 py-2 text-danger-600 text-xs">
          {t("actionFailed", { code: errorCode })}
        </p>
      )}
    </>
  );
}
