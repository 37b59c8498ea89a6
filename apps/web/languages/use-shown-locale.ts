import { useEffect, useEffectEvent, useState } from "react";
import type { AppLocale } from "../lib/locales";
import { hasMessages, loadMessages } from "../messages";

/**
 * The language of the page: the wanted one as soon as its texts are there, until then the one before. If they can't be
 * had, the caller is told which language the page keeps.
 */
export function useShownLocale(wanted: AppLocale, onRefused: (kept: AppLocale) => void): AppLocale {
  const [shown, setShown] = useState(wanted);
  const refuse = useEffectEvent(() => onRefused(shown));
  useEffect(() => {
    let isWanted = true;
    loadMessages(wanted).then(
      () => isWanted && setShown(wanted),
      () => isWanted && refuse(),
    );
    return () => {
      isWanted = false;
    };
  }, [wanted]);
  return hasMessages(wanted) ? wanted : shown;
}
