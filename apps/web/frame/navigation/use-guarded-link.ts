import type { MouseEvent } from "react";
import { useTranslations } from "../../messages";
import { navigateTo } from "../../navigation/hash-router";
import { confirmNavigation } from "../../navigation/navigation-check";

/** For links that leave the page behind: the click goes on only when nothing is at stake there. */
export function useGuardedLink() {
  const leaveText = useTranslations("settings.navigation");
  return (path: string) => (event: MouseEvent) => {
    if (!confirmNavigation(leaveText, () => navigateTo(path))) event.preventDefault();
  };
}
