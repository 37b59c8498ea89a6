import { localeOfPath } from "../../lib/locales";
import { currentVisit } from "./current-visit";
import { currentAppLocation } from "./view-state";

/** The pages seen since the window opened, as far as Back can reach them; the engine does not tell. */
let locations: string[] = [];
let index = -1;
let visit = "";
/** Pages that start something: coming back to them would start it again. */
const noBackTargets = new Set<string>();

export const excludeFromBack = (location = currentAppLocation()): void => void noBackTargets.add(location);

/** `traversal`: the member stepped back or forward instead of opening a page. */
export function trackAppHistory(traversal: boolean, location = currentAppLocation()): void {
  if (locations[index] === location) return;
  visit = currentVisit();
  if (!traversal) locations = [...locations.slice(0, index + 1), location];
  else if (locations[index - 1] === location) return void index--;
  else if (locations[index + 1] === location) return void index++;
  else locations = [location];
  index = locations.length - 1;
}

/** For a page that has written another query into its address: as a step of its own, or in place of the one before. */
export function trackNewQuery(location = currentAppLocation()): void {
  if (visit !== currentVisit()) trackAppHistory(false, location);
  else locations[index] = location;
}

/** Whether the page before this one is the application's and worth returning to. */
export function canGoBackInApp(): boolean {
  const previous = locations[index - 1];
  if (previous === undefined || noBackTargets.has(previous)) return false;
  // Whoever has chosen another language since would get the old one back with the page.
  if (localeOfPath(previous) !== localeOfPath(locations[index] as string)) return false;
  return window.navigation?.canGoBack ?? true;
}
