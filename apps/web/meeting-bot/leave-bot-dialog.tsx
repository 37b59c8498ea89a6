import { getMeetingBot, stopMeetingBot } from "@rurove/api-client/resources/meeting-bots";
import { useState } from "react";
import { useTranslations } from "../messages";
import { changed } from "../service/changed";
import { getApiClient } from "../service/registry";
import { AlertDialog, Button, Notice } from "../ui";

interface LeaveBotDialogProps {
  sessionId: string;
  onClose: () => void;
  onLeft: () => void;
}

/** Takes the bot out of the meeting, which goes on without it. */
export function LeaveBotDialog({ sessionId, onClose, onLeft }: LeaveBotDialogProps) {
  const t = useTranslations("common.meetingBot");
  const [isBusy, setBusy] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  const leave = async () => {
    setBusy(true);
    setFailed(false);
    try {
      await stopMeetingBot(getApiClient(), sessionId);
      changed(getMeetingBot, sessionId);
      onLeft();
    } catch {
      setBusy(false);
      setFailed(true);
    }
  };
  return (
    <AlertDialog
      title={t("live.leaveTitle")}
      closeLabel={t("cancel")}
      busy={isBusy}
      onClose={onClose}
      footer={
        <div className="flex flex-wrap justify-end gap-2">
          <Button type="button" size="lg" data-autofocus="" disabled={isBusy} onClick={onClose}>
            {t("cancel")}
          </Button>
          <Button type="button" size="lg" variant="primary" busy={isBusy} onClick={() => void leave()}>
            {t("live.leaveConfirm")}
          </Button>
        </div>
      }
    >
      <div className="phrase flex flex-col gap-3 text-ink-700">
        <p>{t("live.leaveBody")}</p>
        {hasFailed && (
          <Notice tone="danger" announce="alert">
            {t("error")}
          </Notice>
        )}
      </div>
    </AlertDialog>
  );
}
