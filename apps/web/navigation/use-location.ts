import { useMemo, useSyncExternalStore } from "react";
import { getAppLocation, subscribeAppLocation } from "./hash-router";

/** The current location, following every change. */
export const useLocationSnapshot = () => useSyncExternalStore(subscribeAppLocation, getAppLocation);

export const useAppPathname = (): string => useLocationSnapshot().pathname;

export function useAppSearchParams(): URLSearchParams {
  const { search } = useLocationSnapshot();
  return useMemo(() => new URLSearchParams(search), [search]);
}
