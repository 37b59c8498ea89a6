import { getAppLocation, navigateTo } from "../navigation/hash-router";

/** Puts the meeting's next page in place of this one, unless the member is on the way to somewhere else already. */
export function leadOn(from: string, to: string): void {
  if (getAppLocation().pathname === from) navigateTo(to, "replace");
}
