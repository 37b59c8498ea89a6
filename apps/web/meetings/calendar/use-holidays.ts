import { getCalendarHolidays } from "@rurove/api-client/resources/sessions";
import { useEffect, useState } from "react";
import type { AppLocale } from "../../lib/locales";
import { getApiClient } from "../../service/registry";

/** Names of public holidays by day. A day may be one without having a name in the member's language. */
export function useHolidays(from: string, to: string, locale: AppLocale): ReadonlyMap<string, string> {
  const [names, setNames] = useState<ReadonlyMap<string, string>>(new Map());
  useEffect(() => {
    let isCurrent = true;
    getCalendarHolidays(getApiClient(), from, to).then(
      ({ holidays }) => {
        if (!isCurrent || !holidays?.length) return;
        const found = holidays.map(({ day, names: all }) => [day, all[locale] ?? all.en ?? ""] as const);
        setNames((known) => new Map([...known, ...found]));
      },
      // A calendar without holidays is still a calendar.
      () => {},
    );
    return () => {
      isCurrent = false;
    };
  }, [from, to, locale]);
  return names;
}
