import { localeOfPath } from "../lib/locales";
import { appHistory } from "./app-location";
import { commitAppLocation, getAppLocation, navigateTo } from "./hash-router";

/** Who has read in this window last */
let reader: string | null = null;

/**
 * Where the window begins when somebody has signed in: with the page that its address names, which may have been written
 * there without a navigation. Whoever signs in after somebody else has nothing to look for there.
 */
export function openFirstPage(userId: string): void {
  const location = getAppLocation();
  const isAnothers = reader !== null && reader !== userId;
  reader = userId;
  if (!isAnothers) {
    commitAppLocation("replace", appHistory.state, location, true);
    return;
  }
  // With an entry of his own, Forward no longer leads to what the one before has read.
  appHistory.pushState(null, "");
  navigateTo(`/${localeOfPath(location.pathname)}/meetings`, "replace");
}
