import { useEffect, useEffectEvent, useId } from "react";
import { BodyLayer, Button } from "../ui";
import { openLayer } from "../ui/layers/open-layers";
import { TourCard } from "./tour-card";
import { useTourTexts } from "./use-tour-texts";

/** Escape is for everything that was opened on purpose first. */
const BELOW_ALL = 0;

/** Takes neither the focus nor the page: whoever has work to do goes on with it. */
export function Invitation({ onStart, onSkip }: { onStart: () => void; onSkip: () => void }) {
  const { t, inviteTitle } = useTourTexts();
  const title = useId();
  const skip = useEffectEvent(onSkip);
  useEffect(() => openLayer({ order: BELOW_ALL, elements: () => [], onEscape: () => skip() }, document), []);
  return (
    <BodyLayer level={40}>
      <TourCard aria-labelledby={title}>
        <p className="text-ink-600 text-xs">{t("inviteLabel")}</p>
        <h2 id={title} className="phrase mt-0.5 font-semibold text-md">
          {inviteTitle}
        </h2>
        <p className="phrase mt-1.5 text-ink-700">{t("inviteBody")}</p>
        <div className="mt-4 flex justify-end gap-2 max-sm:*:min-h-touch max-sm:*:flex-1">
          <Button type="button" onClick={onSkip}>
            {t("notNow")}
          </Button>
          <Button type="button" variant="primary" onClick={onStart}>
            {t("start")}
          </Button>
        </div>
      </TourCard>
    </BodyLayer>
  );
}
