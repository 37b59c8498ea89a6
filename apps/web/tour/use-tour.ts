import { useEffect, useEffectEvent, useState } from "react";
import { localeOfPath } from "../lib/locales";
import { appHistory } from "../navigation/app-location";
import { navigateTo } from "../navigation/hash-router";
import { useLocationSnapshot } from "../navigation/use-location";
import { loadAccountProfile } from "../service/account-profile";
import { useAnswer } from "../service/use-answer";
import { usePageCovered } from "../ui";
import { hasAnswered, interruptedStep, rememberStep, storeAnswer } from "./tour-memory";
import { pathOfStep, stepOfPath, TOUR_STEPS } from "./tour-steps";

export type TourView = "invitation" | "step" | "welcome";

/** Stands in the tour's own dialogs: it gives way to all others. */
export const TOUR_MARK = { "data-app-tour-dialog": "" };

/** A link that asks for the tour ends with ?tour=app. */
const [PARAMETER, ASKED] = ["tour", "app"];

/** What the tour shows now. It comes by itself only to new members, on overview pages, and gives way to every dialog. */
export function useTour() {
  const { pathname, search } = useLocationSnapshot();
  const locale = localeOfPath(pathname);
  const step = stepOfPath(pathname);
  const isHere = step >= 0;
  const { data: profile } = useAnswer(isHere ? loadAccountProfile : null);
  const userId = profile?.user_id;
  const [view, setView] = useState<TourView | null>(null);
  const [isAnswered, setAnswered] = useState(false);
  const isCovered = usePageCovered("[data-app-tour-dialog]");

  function goTo(next: number): void {
    setView("step");
    if (userId) rememberStep(userId, next);
    if (next !== step) navigateTo(pathOfStep(locale, next));
  }

  const offer = useEffectEvent(() => {
    const query = new URLSearchParams(search);
    if (pathname === pathOfStep(locale, 0) && query.get(PARAMETER) === ASKED) {
      query.delete(PARAMETER);
      appHistory.replaceState(appHistory.state, "", `${pathname}${query.size ? `?${query}` : ""}`);
      setAnswered(false);
      goTo(0);
    } else if (!view && !isAnswered && userId) {
      // Also one that was asked for long after the first answer.
      const interrupted = interruptedStep(userId, TOUR_STEPS.length);
      if (interrupted !== null) goTo(interrupted);
      else if (!hasAnswered(userId) && !profile?.app_tour_held) setView("invitation");
    }
  });
  const canOffer = isHere && !isCovered && Boolean(userId);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a link may ask for it on the page that is open
  useEffect(() => {
    if (canOffer) offer();
  }, [canOffer, userId, pathname, search]);

  const answer = (status: "completed" | "skipped") => {
    if (userId) storeAnswer(userId, status);
    setAnswered(true);
    setView(status === "completed" ? "welcome" : null);
  };
  return {
    view: isHere && !isCovered ? view : null,
    step,
    locale,
    goTo,
    skip: () => answer("skipped"),
    complete: () => answer("completed"),
    close: () => setView(null),
  };
}
