import { useTranslations } from "../../messages";
import { AlertDialog, Button } from "../../ui";

interface HeldAudioDialogProps {
  remainingMs: number;
  onWait: () => void;
  onCreateNow: () => void;
  onClose: () => void;
}

/** How long it will take, no more exactly than anybody knows. */
export const estimateOf = (ms: number): { minutes: number } | { seconds: number } =>
  ms >= 60_000 ? { minutes: Math.ceil(ms / 60_000) } : { seconds: Math.max(10, Math.ceil(ms / 10_000) * 10) };

/** What was said while the connection was down isn't text yet. */
export function HeldAudioDialog({ remainingMs, onWait, onCreateNow, onClose }: HeldAudioDialogProps) {
  const t = useTranslations("common.review.postStop.heldAudio");
  const estimate = estimateOf(remainingMs);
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
        {"minutes" in estimate ? t("bodyMinutes", estimate) : t("bodySeconds", estimate)}
      </p>
    </AlertDialog>
  );
}
