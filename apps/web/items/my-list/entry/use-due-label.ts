import { useLocale } from "use-intl";
import { daysUntil } from "../../../lib/time-zone";
import { useTranslations } from "../../../messages";
import { dueBucket, formatDueDate } from "../../../saved-items/due-dates";

/** When it is due, in a few words, and how far off that is */
export function useDueLabel() {
  const t = useTranslations("common.myList");
  const locale = useLocale();
  return (due: string | null, today: string) => {
    const bucket = dueBucket(due, today);
    if (due === null) return { bucket, main: t("due.none"), sub: null };
    const date = formatDueDate(due, locale);
    const days = daysUntil(due, today);
    if (days === 0) return { bucket, main: t("dueCell.today"), sub: date };
    if (days === 1) return { bucket, main: t("dueCell.tomorrow"), sub: date };
    if (days < 0) return { bucket, main: date, sub: t("dueCell.overdueBy", { n: -days }) };
    return { bucket, main: date, sub: bucket === "week" ? t("dueCell.inDays", { n: days }) : null };
  };
}
