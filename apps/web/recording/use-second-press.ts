import { useLayoutEffect, useRef } from "react";
import { subscribeLayers, topModal } from "../ui";
import { UNSEEN_MS } from "./recorder/what-can-be-done";

/** So far a hand moves that only presses */
const SPOT_PX = 8;

/**
 * Whoever presses a button twice means that button, also when the first press has brought another view or a question: on
 * the same spot may be now what pauses or ends the recording. `view` says which view is shown.
 */
export function useSecondPress(view: string): void {
  const last = useRef<MouseEvent | null>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each view has its own beginning
  useLayoutEffect(() => {
    let modal = topModal();
    // Behind a dialog a new view brings nothing under the pointer.
    let pressed = modal ? null : last.current;
    let since = performance.now();
    const unsubscribe = subscribeLayers(() => {
      if (topModal() === modal) return;
      modal = topModal();
      pressed = last.current;
      since = performance.now();
    });
    const isSecond = ({ clientX, clientY, detail }: MouseEvent) =>
      pressed !== null &&
      // Keys press without a place.
      detail > 0 &&
      Math.hypot(clientX - pressed.clientX, clientY - pressed.clientY) <= SPOT_PX &&
      performance.now() - since < UNSEEN_MS;
    const onClick = (event: MouseEvent) => {
      if (isSecond(event)) {
        event.preventDefault();
        event.stopImmediatePropagation();
      } else last.current = event;
    };
    // What a key brings or closes has been seen: Escape, and the same button again.
    const onKey = () => {
      last.current = null;
    };
    window.addEventListener("click", onClick, true);
    window.addEventListener("keydown", onKey, true);
    return () => {
      unsubscribe();
      window.removeEventListener("click", onClick, true);
      window.removeEventListener("keydown", onKey, true);
    };
  }, [view]);
}
