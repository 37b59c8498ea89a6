import { useLocale } from "use-intl";
import { useTranslations } from "../messages";
import { AppLink } from "../navigation/app-link";
import { buttonLook } from "../ui";

export function BackToMeetings() {
  const t = useTranslations("common.pageStatus");
  return (
    <AppLink href={`/${useLocale()}/meetings`} {...buttonLook({ size: "lg" })}>
      {t("backToMeetings")}
    </AppLink>
  );
}
