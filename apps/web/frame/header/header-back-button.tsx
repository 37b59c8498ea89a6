import { ChevronLeftIcon } from "../../icons";
import type { AppLocale } from "../../lib/locales";
import { useTranslations } from "../../messages";
import { goBack } from "../../navigation/history/go-back";
import { IconButton } from "../../ui";

/** On phones a review takes the whole window, and this is the way out. */
export function HeaderBackButton({ locale }: { locale: AppLocale }) {
  const t = useTranslations("common.app");
  return (
    <IconButton label={t("back")} size="lg" data-app-back="" onClick={() => goBack(locale)}>
      <ChevronLeftIcon size={22} />
    </IconButton>
  );
}
