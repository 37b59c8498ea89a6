import { getMyQuota } from "@rurove/api-client/resources/member";
import { navigateTo } from "../navigation/hash-router";
import { useAnswer } from "../service/use-answer";
import { firstControl } from "../ui";
import { Invitation } from "./invitation";
import { StepPanel } from "./step-panel";
import { pathOfStep, TOUR_STEPS } from "./tour-steps";
import { findAnchor } from "./use-lit-boxes";
import { useTour } from "./use-tour";
import { Welcome } from "./welcome";

/** The first look around: where meetings, items and folders are. */
export default function AppTour() {
  const { view, step, locale, goTo, skip, complete, close } = useTour();
  // Asked while the steps are shown, so that their end doesn't change under the member's hands.
  const { data: quota } = useAnswer(view === "step" || view === "welcome" ? getMyQuota : null);
  if (view === "invitation") return <Invitation onStart={() => goTo(0)} onSkip={skip} />;
  if (view === "step")
    return (
      <StepPanel
        step={step}
        goTo={goTo}
        onSkip={() => {
          skip();
          focusAnchor(TOUR_STEPS[step]?.anchors[0]);
        }}
        onDone={complete}
      />
    );
  if (view === "welcome")
    return (
      <Welcome
        locale={locale}
        canRecord={quota?.has_seat !== false}
        onHome={() => {
          close();
          navigateTo(pathOfStep(locale, 0));
        }}
        onClose={() => {
          close();
          focusAnchor("nav-projects");
        }}
      />
    );
  return null;
}

/** The tour opened by itself, so nothing had the focus that could have it back. */
function focusAnchor(name = ""): void {
  requestAnimationFrame(() => {
    const anchor = findAnchor(name);
    const control = anchor?.matches("a, button") ? anchor : anchor && firstControl(anchor);
    control?.focus({ preventScroll: true });
  });
}
