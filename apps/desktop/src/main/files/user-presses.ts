import { PRESS_COUNTS_MS } from "@rurove/desktop-contract/downloads";
import type { WebContents } from "electron";

/** What the platform tells of an input, beyond the type that it declares. */
interface Input {
  readonly type?: string;
  readonly key?: string;
  readonly isComposing?: boolean;
}

const POINTERS = ["mouseDown", "gestureTap"];
const KEY_DOWNS = ["rawKeyDown", "keyDown"];

/** Enter also ends a word that is being typed in Japanese; that asks for nothing. */
const isPress = ({ type = "", key = "", isComposing = false }: Input): boolean =>
  POINTERS.includes(type) || (KEY_DOWNS.includes(type) && ["Enter", " "].includes(key) && !isComposing);

/** The user's latest press of a button or key in the page. Each one is worth one file. */
export const watchUserPresses = (contents: WebContents) => {
  let latest = Number.NEGATIVE_INFINITY;
  const receive = (_event: unknown, input: Input) => {
    if (isPress(input)) latest = performance.now();
  };
  const forget = () => {
    latest = Number.NEGATIVE_INFINITY;
  };
  contents.on("input-event", receive);

  return {
    /** True when there was a press to spend. */
    spend(): boolean {
      const counts = performance.now() - latest <= PRESS_COUNTS_MS;
      forget();
      return counts;
    },
    forget,
    dispose: () => contents.off("input-event", receive),
  };
};
