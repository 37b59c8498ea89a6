import { localeOfPath } from "../../lib/locales";
import { ofMember } from "../../lib/of-session";
import { currentVisit } from "./current-visit";
import { currentAppLocation } from "./view-state";

/** The pages that the member has seen, as far as Back can reach them; the engine does not tell. */
const stack = ofMember(() => ({
  locations: [] as string[],
  index: -1,
  visit: "",
  /** Pages that start something: coming back to them would start it again. */
  noBackTargets: new Set<string>(),
}));

export const excludeFromBack = (location = currentAppLocation()): void =>
  void stack().noBackTargets.add(location);

/** `traversal`: the member stepped back or forward instead of opening a page. */
export function trackAppHistory(traversal: boolean, location = currentAppLocation()): void {
  const own = stack();
  const { locations, index } = own;
  if (locations[index] === location) return;
  own.visit = currentVisit();
  if (!traversal) own.locations = [...locations.slice(0, index + 1), location];
  else if (locations[index - 1] === location) return void own.index--;
  else if (locations[index + 1] === location) return void own.index++;
  else own.locations = [location];
  own.index = own.locations.length - 1;
}

/** For a page that has written another query into its address: as a step of its own, or in place of the one before. */
export function trackNewQuery(location = currentAppLocation()): void {
  const { visit, locations, index } = stack();
  if (visit !== currentVisit()) trackAppHistory(false, location);
  else locations[index] = location;
}

/** Whether the page before this one is the application's and worth returning to. */
export function canGoBackInApp(): boolean {
  const { locations, index, noBackTargets } = stack();
  const previous = locations[index - 1];
  if (previous === undefined || noBackTargets.has(previous)) return false;
  // Whoever has chosen another language since would get the old one back with the page.
  if (localeOfPath(previous) !== localeOfPath(locations[index] as string)) return false;
  return window.navigation?.canGoBack ?? true;
}
