import { useEffect, useRef } from "react";
import { ChevronLeftIcon } from "../../icons";
import type { AppLocale } from "../../lib/locales";
import { useTranslations } from "../../messages";
import { canGoBackInApp } from "../../navigation/app-history-stack";
import { appHistory } from "../../navigation/app-location";
import { navigateTo, onHistoryStep } from "../../navigation/hash-router";
import { confirmNavigation, pendingNavigationBlock } from "../../navigation/navigation-check";
import { IconButton } from "../../ui";

/** On phones a review takes the whole window, and this is the way out. */
export function HeaderBackButton({ locale }: { locale: AppLocale }) {
  const t = useTranslations("common.app");
  const leaveText = useTranslations("settings.navigation");
  /** A second press before the first has taken effect would go back too far. */
  const isStepping = useRef(false);
  useEffect(
    () =>
      onHistoryStep(() => {
        isStepping.current = false;
      }),
    [],
  );

  function goBack(): void {
    const isGuarded = pendingNavigationBlock() !== null;
    if (canGoBackInApp() && (window.navigation || !isGuarded)) {
      if (isStepping.current) return;
      // A guard may refuse the step, and then nothing would lift the flag.
      isStepping.current = !isGuarded;
      appHistory.back();
      return;
    }
    const goToMeetings = () => navigateTo(`/${locale}/meetings`);
    if (confirmNavigation(leaveText, goToMeetings)) goToMeetings();
  }

  return (
    <IconButton label={t("back")} size="lg" data-app-back="" onClick={goBack}>
      <ChevronLeftIcon size={22} />
    </IconButton>
  );
}
