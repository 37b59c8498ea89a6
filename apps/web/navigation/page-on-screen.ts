import type { AppUrl } from "./app-url";
import { getCommittedAppLocation } from "./hash-router";

/** Null where no page has its place taken by another one. */
let onScreen: AppUrl | null = null;
let awaiting: (() => void)[] = [];

const pathInAnyLocale = ({ pathname }: AppUrl): string => pathname.replace(/^\/[^/]*/, "");

/** With a new query or in another language the window stays on its page. */
export const isSamePage = (one: AppUrl | null | undefined, other: AppUrl): boolean =>
  !!one && pathInAnyLocale(one) === pathInAnyLocale(other);

/** The window has gone on to another page, and the one before is on screen only until that is ready. */
export const isPageLeft = (): boolean =>
  onScreen !== null && !isSamePage(onScreen, getCommittedAppLocation());

/** For whoever shows the pages: to be called when one has appeared, and when the window has turned to another. */
export function tellPageOnScreen(location: AppUrl | null): void {
  onScreen = location;
  if (isPageLeft()) return;
  const arrived = awaiting;
  awaiting = [];
  for (const go of arrived) go();
}

/** Until the window shows the page that it has gone on to */
export const nextPage = (): Promise<void> =>
  new Promise((resolve) => {
    if (isPageLeft()) awaiting.push(resolve);
    else resolve();
  });
