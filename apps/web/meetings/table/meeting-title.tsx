import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { clsx } from "clsx";
import { useLocale } from "use-intl";
import { StarToggleIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { AppLink } from "../../navigation/app-link";
import { meetingHref } from "../meeting/meeting-href";
import { MeetingSourceIcon } from "../meeting/meeting-source-icon";
import { useFullText } from "../meeting/use-full-text";

/** The way into the meeting. */
export function MeetingTitle({ row, wraps = false }: { row: MeetingListRow; wraps?: boolean }) {
  const t = useTranslations("common.sessions");
  const locale = useLocale();
  const { trigger, bubble } = useFullText(row.title);
  return (
    <div className="flex min-w-0 items-center gap-2">
      <MeetingSourceIcon source={row.source} />
      <AppLink
        href={meetingHref(row, locale)}
        className={clsx(
          "min-w-0 font-medium underline-offset-3 hover:underline",
          wraps ? "wrap-anywhere" : "truncate",
        )}
        {...trigger}
      >
        {row.title}
      </AppLink>
      {bubble}
      {row.is_favorite && (
        <StarToggleIcon filled size={14} label={t("favorites")} className="text-warn-500" />
      )}
    </div>
  );
}
