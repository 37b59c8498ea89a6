import { useTranslations } from "../../messages";
import { Button } from "../../ui/controls/button";

interface PipStopConfirmProps {
  onKeep: () => void;
  onStop: () => void;
  stopping?: boolean;
}

/** Asks in the place of the transcript: a small window has no room for a dialog. */
export function PipStopConfirm({ onKeep, onStop, stopping = false }: PipStopConfirmProps) {
  const t = useTranslations("common.live.phone");
  return (
    <fieldset
      data-pip-stop-confirm=""
      aria-label={t("stopTitle")}
      className="flex flex-1 flex-col items-center justify-center gap-3 p-4"
      onKeyDown={(event) => {
        if (event.key !== "Escape") return;
        event.stopPropagation();
        onKeep();
      }}
    >
      <p className="phrase text-center font-semibold">{t("stopTitle")}</p>
      <div className="flex flex-wrap justify-center gap-2">
        <Button type="button" autoFocus onClick={onKeep}>
          {t("stopKeep")}
        </Button>
        <Button type="button" variant="danger" busy={stopping} onClick={onStop}>
          {t("stopConfirm")}
        </Button>
      </div>
    </fieldset>
  );
}
