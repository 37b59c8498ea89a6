import { useLocale } from "use-intl";
import { formatDateOnly } from "../../lib/format";
import { useTranslations } from "../../messages";
import type { MeetingDayGroup } from "./phone-order";

/** The day of the meetings below; today and yesterday by name. */
export function DayHeading({ id, group }: { id: string; group: MeetingDayGroup }) {
  const t = useTranslations("common.sessions");
  const due = useTranslations("common.myList.due");
  const locale = useLocale();
  const date = formatDateOnly(group.day, locale);
  const name = group.relative === "today" ? due("today") : t("phone.yesterday");
  return (
    <h2 id={id} className="num flex items-baseline gap-2 px-4 pt-2.5 pb-1.5 text-[0.8125rem]">
      <b className="font-semibold">{group.relative ? name : date}</b>
      {group.relative && <span className="text-ink-600 text-xs leading-5.5">{date}</span>}
    </h2>
  );
}
