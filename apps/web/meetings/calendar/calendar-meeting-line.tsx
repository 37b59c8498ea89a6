import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { clsx } from "clsx";
import { folderColorClassOf } from "../../folder-choice/folder-color";
import type { AppLocale } from "../../lib/locales";
import { spokenLanguage } from "../../lib/spoken-language";
import { meetingHref } from "../../meeting-actions/facts/meeting-href";
import { AppLink } from "../../navigation/app-link";
import { useTooltip } from "../../ui";

interface CalendarMeetingLineProps {
  row: MeetingListRow;
  locale: AppLocale;
  /** It belongs to another month */
  dimmed: boolean;
}

/** A meeting in the cell of its day, on the colour of its folder. */
export function CalendarMeetingLine({ row, locale, dimmed }: CalendarMeetingLineProps) {
  const { trigger, describedBy, bubble } = useTooltip(row.title);
  return (
    <>
      <AppLink
        href={meetingHref(row, locale)}
        dir="auto"
        lang={spokenLanguage(row.title)}
        aria-describedby={describedBy}
        className={clsx(
          "block flex-none truncate rounded-[5px] px-[7px] text-xs leading-[22px] hover:brightness-96",
          folderColorClassOf(row.project_color) ?? "bg-ink-200",
          dimmed && "opacity-70",
        )}
        // The cell around it would open its day.
        onClick={(event) => event.stopPropagation()}
        {...trigger}
      >
        {row.title}
      </AppLink>
      {bubble}
    </>
  );
}
