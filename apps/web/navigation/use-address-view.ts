import { useLayoutEffect, useRef } from "react";
import { useLocale } from "use-intl";
import type { AppLocale } from "../lib/locales";
import { type QueryRecord, queryRecord } from "./define-route";
import { getAppLocation, type NavigationMode, navigateTo } from "./hash-router";
import { useLocationSnapshot } from "./use-location";

/** How a list is looked at, and how that stands in the address of its page. */
export interface ViewAddress<View> {
  read(query: QueryRecord): View;
  /** With nothing in it that is as at the start */
  write(locale: AppLocale, view: View): string;
}

const pathOf = (address: string): string => address.split("?")[0] ?? "";

/**
 * The view of a list that its route has loaded. It lives in the address and nowhere else: links lead to it, and Back
 * brings it back. `view` is what the member has asked for; until it is there the page goes on showing `shown`.
 */
export function useAddressView<View extends { offset: number }>(address: ViewAddress<View>, shown: View) {
  const locale = useLocale();
  const shownAddress = address.write(locale, shown);
  /** On the way to another page this one stays as it is. */
  const wantedIn = (location: ReturnType<typeof getAppLocation>): View =>
    location.pathname === pathOf(shownAddress) ? address.read(queryRecord(location)) : shown;
  const view = wantedIn(useLocationSnapshot());

  /** Where the member went from here, and not by Back or Forward: those return to the place as well. */
  const begun = useRef("");
  useLayoutEffect(() => {
    if (begun.current === shownAddress) document.querySelector("main")?.scrollTo({ top: 0 });
    begun.current = "";
  }, [shownAddress]);

  return {
    view,
    isPending: address.write(locale, view) !== shownAddress,
    /** Adds to what was asked for last, whether it is there yet or not. Another view begins on its first page. */
    change(part: Partial<View>, mode: NavigationMode = "push"): void {
      const now = wantedIn(getAppLocation());
      const next = address.write(locale, { ...now, offset: 0, ...part });
      if (next === address.write(locale, now)) return;
      begun.current = next;
      navigateTo(next, mode);
    },
  };
}
