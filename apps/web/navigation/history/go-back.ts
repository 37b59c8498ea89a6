import type { AppLocale } from "../../lib/locales";
import { appHistory } from "../app-location";
import { navigateTo, onHistoryStep } from "../hash-router";
import { reasonToStay } from "../leaving/at-stake";
import { confirmNavigation } from "../leaving/confirm-leaving";
import { canGoBackInApp } from "./app-history-stack";

/** A second press before the first has taken effect would go back too far. */
let isStepping = false;
onHistoryStep(() => {
  isStepping = false;
});

/** To the page before this one, or to the meetings where that is none to return to. */
export function goBack(locale: AppLocale): void {
  if (canGoBackInApp()) {
    if (isStepping) return;
    // A guard may refuse the step, and then nothing would lift the flag.
    isStepping = reasonToStay("page") === null;
    appHistory.back();
    return;
  }
  const goToMeetings = () => navigateTo(`/${locale}/meetings`);
  if (confirmNavigation(goToMeetings)) goToMeetings();
}

/** In a field these keys move the caret on some systems, and a dialog is no page to leave. */
const KEEPS_KEYS =
  "input:not([type=checkbox], [type=radio], [type=range]), textarea, select, [contenteditable], [role=dialog], [role=alertdialog]";

/** Alt with the arrows, as in a browser. The application's window has none of the browser's own commands. */
export function stepByKeyboard(back: () => void): () => void {
  const onKeyDown = (event: KeyboardEvent) => {
    const { key, altKey, ctrlKey, metaKey, shiftKey, target } = event;
    if (!altKey || ctrlKey || metaKey || shiftKey) return;
    if (!["ArrowLeft", "ArrowRight"].includes(key)) return;
    if (target instanceof Element && target.closest(KEEPS_KEYS)) return;
    event.preventDefault();
    event.stopPropagation();
    if (key === "ArrowLeft") back();
    else appHistory.forward();
  };
  // Before tabs, calendars and whatever else the arrows move in: those don't ask for Alt.
  document.addEventListener("keydown", onKeyDown, true);
  return () => document.removeEventListener("keydown", onKeyDown, true);
}
