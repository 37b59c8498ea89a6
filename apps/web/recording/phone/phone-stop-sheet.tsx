import { PauseIcon } from "../../icons";
import { useSelected } from "../../lib/store";
import { BottomSheet, Button } from "../../ui";
import type { LivePage } from "../live-page";
import { isHeld } from "../recorder/live-state";
import { canPauseOrResume } from "../recorder/what-can-be-done";

interface PhoneStopSheetProps {
  page: LivePage;
  onClose: () => void;
}

/** A thumb slips easily: stopping asks, and offers the pause that may have been meant. */
export function PhoneStopSheet({ page: { recorder, languages }, onClose }: PhoneStopSheetProps) {
  const { t } = languages;
  const isPaused = useSelected(recorder.state, isHeld);
  const canPause = useSelected(recorder.state, canPauseOrResume);
  const then = (action: () => unknown) => () => {
    onClose();
    action();
  };
  return (
    <BottomSheet
      title={t("phone.stopTitle")}
      closeLabel={t("close")}
      onClose={onClose}
      footer={
        <div className="flex flex-col gap-2">
          <Button type="button" variant="dangerSolid" size="lg" onClick={then(() => recorder.stop())}>
            {t("phone.stopToMinutes")}
          </Button>
          {!isPaused && (
            <Button type="button" size="lg" busy={!canPause} onClick={then(recorder.togglePause)}>
              <PauseIcon />
              {t("phone.stopPause")}
            </Button>
          )}
          <Button type="button" variant="ghost" size="lg" data-autofocus="" onClick={onClose}>
            {t(isPaused ? "lifecycle.cancel" : "phone.stopKeep")}
          </Button>
        </div>
      }
    >
      <p className="phrase text-ink-700">{t("phone.stopBody")}</p>
    </BottomSheet>
  );
}
