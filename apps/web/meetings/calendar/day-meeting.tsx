import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { clsx } from "clsx";
import { useLocale } from "use-intl";
import { folderColorClassOf } from "../../folder-choice/folder-color";
import { StarToggleIcon } from "../../icons";
import { spokenLanguage } from "../../lib/spoken-language";
import { MeetingBadges } from "../../meeting-actions/facts/meeting-badges";
import { meetingHref } from "../../meeting-actions/facts/meeting-href";
import { useMeetingFacts } from "../../meeting-actions/facts/use-meeting-facts";
import { useTranslations } from "../../messages";
import { AppLink } from "../../navigation/app-link";
import { IconButton } from "../../ui";

interface DayMeetingProps {
  row: MeetingListRow;
  /** Its star is on the way to the service. */
  isBusy: boolean;
  onFavorite: () => void;
}

/** A meeting on the line of its day. */
export function DayMeeting({ row, isBusy, onFavorite }: DayMeetingProps) {
  const t = useTranslations("common.sessions");
  const locale = useLocale();
  const { folder, creatorInFull, time, duration } = useMeetingFacts(row);
  const folderColor = folderColorClassOf(row.project_color);
  return (
    <li className="group flex gap-2.5 py-[9px]">
      <div className="w-[46px] flex-none text-right text-ink-600 text-xs">
        <time dateTime={row.created_at} className="mono block font-medium text-[0.8125rem] text-ink-900">
          {time}
        </time>
        <span className="num">{duration}</span>
      </div>
      <span className="relative w-[9px] flex-none" aria-hidden="true">
        <i className="absolute top-[5px] z-1 size-[9px] rounded-full border-2 border-brand-600 bg-surface" />
        <i className="absolute top-2.5 -bottom-6 left-1 w-px bg-ink-300 group-last:hidden" />
      </span>
      <div className="min-w-0 flex-1">
        <AppLink
          href={meetingHref(row, locale)}
          dir="auto"
          lang={spokenLanguage(row.title)}
          className="wrap-anywhere font-medium underline-offset-3 hover:underline"
        >
          {row.title}
        </AppLink>
        <p className="mt-px mb-[5px] flex gap-1.5 text-ink-600 text-xs">
          {folderColor && (
            <i
              className={clsx("mt-1 size-2.5 flex-none forced-color-adjust-none rounded-[3px]", folderColor)}
            />
          )}
          <span>
            {folder} ・ <span className="inline-block">{creatorInFull}</span>
          </span>
        </p>
        <div className="flex flex-wrap gap-1">
          <MeetingBadges row={row} />
        </div>
      </div>
      <IconButton
        label={t(row.is_favorite ? "unfavorite" : "favorite")}
        size="sm"
        aria-busy={isBusy}
        className={clsx("aria-busy:animate-pulse", row.is_favorite && "text-warn-500")}
        onClick={onFavorite}
      >
        <StarToggleIcon size={18} filled={row.is_favorite || isBusy} />
      </IconButton>
    </li>
  );
}
