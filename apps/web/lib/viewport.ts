import { useCallback, useSyncExternalStore } from "react";

export const PHONE_QUERY = "(max-width: 639.98px)";
export const WIDE_QUERY = "(min-width: 768px)";
const WIDEST_QUERY = "(min-width: 1840px)";

const matches = (query: string): boolean => window.matchMedia?.(query).matches ?? false;

export const isPhoneViewport = (): boolean => matches(PHONE_QUERY);

/** Whether a media query holds, following its changes. */
export function useMediaQuery(query: string): boolean {
  const subscribe = useCallback(
    (notify: () => void) => {
      const media = window.matchMedia?.(query);
      media?.addEventListener("change", notify);
      return () => media?.removeEventListener("change", notify);
    },
    [query],
  );
  return useSyncExternalStore(subscribe, () => matches(query));
}

export const useIsPhone = (): boolean => useMediaQuery(PHONE_QUERY);
export const useIsWide = (): boolean => useMediaQuery(WIDE_QUERY);
/** What stands above a list in other windows has room at its right. */
export const useIsWidest = (): boolean => useMediaQuery(WIDEST_QUERY);
