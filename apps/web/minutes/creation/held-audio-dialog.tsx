import { useTranslations } from "../../messages";
import { AlertDialog, Button } from "../../ui";

interface HeldAudioDialogProps {
  remainingMs: number;
  onWait: () => void;
  onCreateNow: () => void;
  onClose: () => void;
}

/** What was said while the connection was down isn't text yet. */
export function HeldAudioDialog({ remainingMs, onWait, onCreateNow, onClose }: HeldAudioDialogProps) {
  const t = useTranslations("common.review.postStop.heldAudio");
  return (
    <AlertDialog
      title={t("title")}
      closeLabel={t("cancel")}
      onClose={onClose}
      footer={
        <div className="flex flex-wrap justify-end gap-2">
          <Button type="button" variant="ghost" onClick={onClose}>
            {t("cancel")}
          </Button>
          <Button type="button" onClick={onCreateNow}>
            {t("createNow")}
          </Button>
          <Button type="button" variant="primary" data-autofocus="" onClick={onWait}>
            {t("wait")}
          </Button>
        </div>
      }
    >
      <p className="phrase">
        {remainingMs >= 60_000
          ? t("bodyMinutes", { minutes: Math.ceil(remainingMs / 60_000) })
          : t("bodySeconds", { seconds: Math.max(10, Math.ceil(remainingMs / 10_000) * 10) })}
      </p>
    </AlertDialog>
  );
}
