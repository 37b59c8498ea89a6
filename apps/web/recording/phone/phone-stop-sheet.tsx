import { PauseIcon } from "../../icons";
import { useSelected } from "../../lib/store";
import { isPausable } from "../../recording-parts/controls/is-resumable";
import { BottomSheet, Button } from "../../ui";
import type { LivePage } from "../live-page";
import { canPauseOrResume } from "../recorder/what-can-be-done";

interface PhoneStopSheetProps {
  page: LivePage;
  onClose: () => void;
}

/** A thumb slips easily: stopping asks, and offers the pause that may have been meant. */
export function PhoneStopSheet({ page: { recorder, languages }, onClose }: PhoneStopSheetProps) {
  const { t } = languages;
  const goesOn = useSelected(recorder.state, ({ lifecycle }) => isPausable(lifecycle));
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
          {goesOn && (
            <Button type="button" size="lg" busy={!canPause} onClick={then(recorder.togglePause)}>
              <PauseIcon />
              {t("phone.stopPause")}
            </Button>
          )}
          <Button type="button" variant="ghost" size="lg" data-autofocus="" onClick={onClose}>
            {t(goesOn ? "phone.stopKeep" : "lifecycle.cancel")}
          </Button>
        </div>
      }
    >
      <p className="phrase text-ink-700">{t("phone.stopBody")}</p>
    </BottomSheet>
  );
}
