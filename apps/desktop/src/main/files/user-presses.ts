import { PRESS_COUNTS_MS } from "@rurove/desktop-contract/downloads";
import type { Input, InputEvent, WebContents } from "electron";

const POINTERS = ["mouseDown", "gestureTap"];
const KEYS = ["Enter", " "];

/** The user's latest press of a button or key in the page. Each one is worth one file. */
export const watchUserPresses = (contents: WebContents) => {
  let latest = Number.NEGATIVE_INFINITY;
  const pointed = (_event: unknown, { type }: InputEvent) => {
    if (POINTERS.includes(type)) latest = performance.now();
  };
  /** Enter also ends a word that is being typed in Japanese; that asks for nothing. */
  const typed = (_event: unknown, { type, key, isComposing }: Input) => {
    if (type === "keyDown" && KEYS.includes(key) && !isComposing) latest = performance.now();
  };
  const forget = () => {
    latest = Number.NEGATIVE_INFINITY;
  };
  contents.on("input-event", pointed);
  contents.on("before-input-event", typed);

  return {
    /** True when there was a press to spend. */
    spend(): boolean {
      const counts = performance.now() - latest <= PRESS_COUNTS_MS;
      forget();
      return counts;
    },
    forget,
    dispose() {
      contents.off("input-event", pointed);
      contents.off("before-input-event", typed);
    },
  };
};
