import type { MeetingListRow, MeetingSource } from "@rurove/api-client/resources/sessions";
import { clsx } from "clsx";
import { useLocale } from "use-intl";
import { DocumentIcon, StarToggleIcon, UploadIcon } from "../../icons";
import { spokenLanguage } from "../../lib/spoken-language";
import { meetingHref } from "../../meeting-actions/facts/meeting-href";
import { useMeetingFacts } from "../../meeting-actions/facts/use-meeting-facts";
import { useTranslations } from "../../messages";
import { AppLink } from "../../navigation/app-link";
import { CutName } from "../../ui";
import { useFullText } from "./truncated-cell";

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
        className={clsx("min-w-0 font-medium underline-offset-3 hover:underline", wraps && "wrap-anywhere")}
        dir="auto"
        lang={spokenLanguage(row.title)}
        {...trigger}
      >
        {wraps ? row.title : <CutName lines={2}>{row.title}</CutName>}
      </AppLink>
      {bubble}
      {row.is_favorite && (
        <StarToggleIcon filled size={14} label={t("favorites")} className="text-warn-500" />
      )}
    </div>
  );
}

interface MeetingFactsProps {
  row: MeetingListRow;
  /** There is room for the time, and for where the meeting came from. */
  inFull?: boolean;
}

/** Under a title: whose and where, when and how long. */
export function MeetingFacts({ row, inFull = false }: MeetingFactsProps) {
  const { folder, creatorInFull, date, dateTime, duration, source } = useMeetingFacts(row);
  return (
    <div className="num pl-6 text-ink-600 text-xs">
      <p>
        {folder} · <span className="inline-block">{creatorInFull}</span>
      </p>
      <p title={inFull ? undefined : dateTime}>
        {inFull ? dateTime : date} · {duration}
      </p>
      {inFull && source && <p>{source}</p>}
    </div>
  );
}

/** Marks meetings that were not recorded here; for the others it keeps the place, so that titles line up. */
function MeetingSourceIcon({ source }: { source: MeetingSource }) {
  const t = useTranslations("common.sessions");
  return (
    <span className="w-4 flex-none text-ink-400">
      {source === "import_transcript" && <DocumentIcon label={t("sourceImportTranscript")} />}
      {source === "upload_audio" && <UploadIcon label={t("sourceUploadAudio")} />}
    </span>
  );
}
