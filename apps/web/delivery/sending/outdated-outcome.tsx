import { getMinutesReview } from "@rurove/api-client/resources/minutes";
import { useEffect } from "react";
import { useLocale } from "use-intl";
import { reviewPath } from "../../lib/paths";
import { useTranslations } from "../../messages";
import { AppLink } from "../../navigation/app-link";
import { changed } from "../../service/changed";
import { Outcome } from "../controls/outcome";

interface OutdatedOutcomeProps {
  sessionId: string;
  onLeave: () => void;
}

/** Somebody else has changed the minutes: the page behind the dialog gets the latest, and the dialog leads there. */
export function OutdatedOutcome({ sessionId, onLeave }: OutdatedOutcomeProps) {
  const t = useTranslations("connectors");
  const locale = useLocale();
  useEffect(() => changed(getMinutesReview, sessionId), [sessionId]);
  return (
    <Outcome tone="failed">
      {t("sendTo.outdated")}{" "}
      <AppLink href={reviewPath(locale, sessionId)} onClick={onLeave} className="text-link">
        {t("execution.openLatest")}
      </AppLink>
    </Outcome>
  );
}
