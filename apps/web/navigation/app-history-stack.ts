import { currentAppLocation } from "./view-state";

/** Pages that start something: coming back to them would start it again. */
const NO_BACK_TARGET_PATHS = /^\/[^/]+\/meetings\/(new|[^/]+\/bot)([/?]|$)/;

/** The pages seen since the window opened, as far as Back can reach them; the engine does not tell. */
let locations: string[] = [];
let index = -1;

/** `traversal`: the member stepped back or forward instead of opening a page. */
export function trackAppHistory(traversal: boolean, location = currentAppLocation()): void {
  if (locations[index] === location) return;
  if (!traversal) locations = [...locations.slice(0, index + 1), location];
  else if (locations[index - 1] === location) return void index--;
  else if (locations[index + 1] === location) return void index++;
  else locations = [location];
  index = locations.length - 1;
}

/** Whether the page before this one is the application's and worth returning to. */
export function canGoBackInApp(): boolean {
  const previous = locations[index - 1];
  if (previous === undefined || NO_BACK_TARGET_PATHS.test(previous)) return false;
  return window.navigation?.canGoBack ?? true;
}
