import { getMeetingBot, type MeetingBot, stopMeetingBot } from "@rurove/api-client/resources/meeting-bots";
import { useTranslations } from "../messages";
import { wordsNow } from "../saving/change-texts";
import { useChange } from "../saving/use-change";
import { changed } from "../service/changed";
import { isInMeeting } from "../transcribing/bot-progress";
import { AlertDialog, Button, Notice } from "../ui";

interface LeaveBotDialogProps {
  sessionId: string;
  meetingTitle: string;
  onClose: () => void;
  onLeft: () => void;
}

/** Takes the bot out of the meeting, which goes on without it. */
export function LeaveBotDialog({ sessionId, meetingTitle, onClose, onLeft }: LeaveBotDialogProps) {
  const t = useTranslations("common.meetingBot");
  const { isBusy, error, run } = useChange();
  const leave = async () => {
    const isLeft = await run<MeetingBot>({
      of: `bot ${sessionId}`,
      texts: () => ({ failed: wordsNow("common.meetingBot")("notLeft", { title: meetingTitle }) }),
      send: (client) => stopMeetingBot(client, sessionId),
      async ifLost(client) {
        const bot = await getMeetingBot(client, sessionId);
        return isInMeeting(bot) ? null : bot;
      },
      onDone: () => changed(getMeetingBot, sessionId),
    });
    if (isLeft) onLeft();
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
        {error !== null && (
          <Notice tone="danger" announce="alert">
            {t("error")}
          </Notice>
        )}
      </div>
    </AlertDialog>
  );
}
