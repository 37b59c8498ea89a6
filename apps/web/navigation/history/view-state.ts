import { ofMember } from "../../lib/of-session";
import { getAppLocation } from "../hash-router";

const memory = ofMember(() => ({
  scrollTops: new Map<string, number>(),
  /** What lists remember of themselves for the way back */
  viewStates: new Map<string, unknown>(),
}));

/**
 * Only between a step through the history and the member's next click: whoever comes by a link expects a fresh page.
 */
let isRestoring = false;

/** Names a location in everything kept here: its path and query. */
export function currentAppLocation(): string {
  const { pathname, search } = getAppLocation();
  return pathname + search;
}

export function enableHistoryRestore(): void {
  isRestoring = true;
}

export function disableHistoryRestore(): void {
  isRestoring = false;
}

export const rememberScrollTop = (location: string, top: number) =>
  void memory().scrollTops.set(location, top);
export const recallScrollTop = (location: string): number => memory().scrollTops.get(location) ?? 0;

const viewKey = (name: string) => `${name}:${currentAppLocation()}`;

export const rememberForLocation = (name: string, value: unknown) =>
  void memory().viewStates.set(viewKey(name), value);

export const recallForLocation = <T>(name: string): T | undefined =>
  isRestoring ? (memory().viewStates.get(viewKey(name)) as T | undefined) : undefined;
