import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { useLocale } from "use-intl";
import { useDisplayTimeZone } from "../../lib/format";
import type { AppLocale } from "../../lib/locales";
import { useTranslations } from "../../messages";
import { creatorLabel } from "../meeting/creator-label";
import { formatDurationLabel, formatMeetingDateTime } from "../meeting/meeting-dates";
import { useFolderName } from "../meeting/use-folder-name";

const SOURCES = { import_transcript: "sourceImportTranscript", upload_audio: "sourceUploadAudio" } as const;

/** Under the title of a meeting's sheet: whose and where, when, how long and where from. */
export function PhoneMeetingDetails({ row }: { row: MeetingListRow }) {
  const t = useTranslations("common.sessions");
  const locale = useLocale() as AppLocale;
  const zone = useDisplayTimeZone();
  const folderName = useFolderName();
  const facts = [
    formatMeetingDateTime(row.created_at, locale, zone),
    formatDurationLabel(row.duration_seconds, t),
  ];
  if (row.source in SOURCES) facts.push(t(SOURCES[row.source as keyof typeof SOURCES]));
  return (
    <span className="num">
      {folderName(row.project_id, row.project_name)} · {creatorLabel(row, t)}
      <br />
      {facts.join(" · ")}
    </span>
  );
}
