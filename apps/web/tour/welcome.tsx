import { openHelpInBrowser } from "../desktop/open-in-browser";
import type { AppLocale } from "../lib/locales";
import { onlineMeetingHelpPath } from "../lib/paths";
import { Greeting } from "../ui";
import { TOUR_MARK } from "./use-tour";
import { useTourTexts } from "./use-tour-texts";

interface WelcomeProps {
  locale: AppLocale;
  canRecord: boolean;
  onHome: () => void;
  onClose: () => void;
}

/** Ends the tour with the first thing to do. Whoever can't record is sent to what others have recorded. */
export function Welcome({ locale, canRecord, onHome, onClose }: WelcomeProps) {
  const { t } = useTourTexts();
  const guide = {
    label: t("guide"),
    note: t("opensInBrowser"),
    open: () => void openHelpInBrowser(onlineMeetingHelpPath(locale)),
  };
  return (
    <Greeting
      title={t("welcomeTitle")}
      guide={canRecord ? guide : undefined}
      next={{ label: t("home"), go: onHome }}
      onClose={onClose}
    >
      <span {...TOUR_MARK}>{t(canRecord ? "welcomeBody" : "welcomeBodyNoSeat")}</span>
    </Greeting>
  );
}
