import type { DesktopMiniWarning } from "@rurove/desktop-contract/mini-window";

type Outage = Extract<DesktopMiniWarning, { kind: "outage" }>;

/** What becomes of the words that are said without a connection: a key in `live.lifecycle.outage`. */
export const outageText = ({ wordsEndAt, isTooLate }: Pick<Outage, "wordsEndAt" | "isTooLate">) =>
  isTooLate ? "tooLate" : wordsEndAt ? "ending" : "recording";
