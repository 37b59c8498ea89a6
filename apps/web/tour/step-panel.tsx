import { useEffect, useId } from "react";
import { useIsPhone } from "../lib/viewport";
import { BodyLayer, Button, MeterBar } from "../ui";
import { useModalSurface } from "../ui/dialogs/use-modal-surface";
import { Spotlights } from "./spotlights";
import { TourCard } from "./tour-card";
import { TOUR_STEPS } from "./tour-steps";
import { useLitBoxes } from "./use-lit-boxes";
import { TOUR_MARK } from "./use-tour";
import { useTourTexts } from "./use-tour-texts";

interface StepPanelProps {
  step: number;
  goTo: (step: number) => void;
  onSkip: () => void;
  onDone: () => void;
}

export function StepPanel({ step, goTo, onSkip, onDone }: StepPanelProps) {
  const { t, titleOf, bodyOf } = useTourTexts();
  const isPhone = useIsPhone();
  const title = useId();
  const now = TOUR_STEPS[step] as (typeof TOUR_STEPS)[number];
  const count = TOUR_STEPS.length;
  const isLast = step === count - 1;
  const { surfaceProps } = useModalSurface({ onClose: onSkip, view: step });
  // What it explains stands at the top of its page, which may have been scrolled before the tour began.
  useEffect(() => {
    document.querySelector("main")?.scrollTo({ top: 0 });
  }, []);
  const boxes = useLitBoxes(isPhone ? now.phoneAnchors : now.anchors, surfaceProps.ref);
  return (
    <BodyLayer level={40}>
      <Spotlights boxes={boxes} />
      <TourCard role="dialog" aria-labelledby={title} {...surfaceProps}>
        <div className="flex items-center justify-between">
          <span className="mono text-ink-600 text-xs">{t("progress", { step: step + 1, count })}</span>
          <Button type="button" variant="ghost" size="sm" className="-mr-2" onClick={onSkip}>
            {t("skip")}
          </Button>
        </div>
        <MeterBar aria-hidden="true" percent={((step + 1) / count) * 100} className="mt-2" />
        <h2 id={title} className="mt-4 font-semibold text-md">
          {titleOf(now)}
        </h2>
        <p {...TOUR_MARK} className="phrase mt-1.5 text-ink-700">
          {bodyOf(now)}
        </p>
        <div className="mt-4 flex justify-end gap-2 max-sm:*:min-h-touch max-sm:*:flex-1">
          <Button type="button" disabled={step === 0} onClick={() => goTo(step - 1)}>
            {t("back")}
          </Button>
          <Button type="button" variant="primary" onClick={() => (isLast ? onDone() : goTo(step + 1))}>
            {t(isLast ? "done" : "next")}
          </Button>
        </div>
      </TourCard>
    </BodyLayer>
  );
}
