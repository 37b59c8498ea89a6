import type { ProjectSummary } from "@rurove/api-client/resources/projects";
import type { MeetingListRow, MeetingSource } from "@rurove/api-client/resources/sessions";
import { createContext, useCallback, useContext } from "react";
import { useLocale } from "use-intl";
import { useFolderName } from "../../folder-choice/use-folder-name";
import { formatClockTime, useDisplayTimeZone } from "../../lib/format";
import { type MessageKey, useTranslations } from "../../messages";
import { formatDurationLabel, formatMeetingDate, formatMeetingDateTime } from "./meeting-dates";

/** What a meeting's record doesn't say itself */
export interface MeetingSurroundings {
  folders: readonly ProjectSummary[];
  /** Meetings with a bot in them can be watched. */
  liveBots: boolean;
}

/** A page without it shows folders by the names that the meetings carry, and no meeting as live. */
export const MeetingSurroundingsContext = createContext<MeetingSurroundings>({
  folders: [],
  liveBots: false,
});

/** The folder's name for a meeting, which doesn't know whose it is. */
export function useMeetingFolderName() {
  const nameOf = useFolderName();
  const { folders } = useContext(MeetingSurroundingsContext);
  return useCallback(
    (id: string, name: string | null): string => {
      const folder = folders.find((known) => known.id === id);
      return folder?.kind === "personal" ? nameOf(folder) : (name ?? "");
    },
    [folders, nameOf],
  );
}

const SOURCES: Partial<Record<MeetingSource, MessageKey<"common.sessions">>> = {
  import_transcript: "sourceImportTranscript",
  upload_audio: "sourceUploadAudio",
};

/** What there is to read about a meeting, in the member's language and the organisation's time zone. */
export function useMeetingFacts(row: MeetingListRow) {
  const t = useTranslations("common.sessions");
  const locale = useLocale();
  const zone = useDisplayTimeZone();
  const folderName = useMeetingFolderName();
  const creator = row.created_by_name ?? t("unknownCreator");
  const source = SOURCES[row.source];
  return {
    folder: folderName(row.project_id, row.project_name),
    creator,
    /** Tells too whether they are still here */
    creatorInFull: row.created_by_left ? `${creator} (${t("creatorLeft")})` : creator,
    date: formatMeetingDate(row.created_at, locale, zone),
    dateTime: formatMeetingDateTime(row.created_at, locale, zone),
    time: formatClockTime(row.created_at, zone),
    duration: formatDurationLabel(row.duration_seconds, t),
    /** The kind of file that it was made from; null when it was recorded */
    source: source ? t(source) : null,
  };
}
