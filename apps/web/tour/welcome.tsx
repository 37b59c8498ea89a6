import { useId } from "react";
import { BrandLogo } from "../brand";
import { openHelpInBrowser } from "../desktop/open-in-browser";
import { ExternalLinkIcon } from "../icons";
import type { AppLocale } from "../lib/locales";
import { onlineMeetingHelpPath } from "../lib/paths";
import { Button, Modal } from "../ui";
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
  const description = useId();
  return (
    <Modal
      size="small"
      title={t("welcomeTitle")}
      closeLabel={t("home")}
      onClose={onClose}
      hero={<BrandLogo variant="mark" className="h-10" />}
      describedBy={description}
      view={canRecord ? "guide" : "home"}
    >
      <div {...TOUR_MARK} className="grid gap-2 text-center">
        <p id={description} className="phrase mb-2 text-ink-600">
          {t(canRecord ? "welcomeBody" : "welcomeBodyNoSeat")}
        </p>
        {canRecord && (
          <>
            <Button
              type="button"
              variant="primary"
              data-autofocus
              onClick={() => void openHelpInBrowser(onlineMeetingHelpPath(locale))}
            >
              {t("guide")}
              <ExternalLinkIcon />
            </Button>
            <p className="text-ink-600 text-xs">{t("opensInBrowser")}</p>
          </>
        )}
        <Button type="button" variant={canRecord ? "ghost" : "primary"} onClick={onHome}>
          {t("home")}
        </Button>
      </div>
    </Modal>
  );
}
