import type { SearchResultItem } from "@rurove/api-client/resources/search";
import { useLocale } from "use-intl";
import { useFolderName } from "../folder-choice/use-folder-name";
import { formatNumericDate, useDisplayTimeZone } from "../lib/format";

/** The folder, the day and the version, in a line; with the meeting where the row doesn't name it otherwise. */
export function useFoundPlace(found: SearchResultItem, { withMeeting = false } = {}): string {
  const folderName = useFolderName();
  const locale = useLocale();
  const timeZone = useDisplayTimeZone();
  const { project_kind, project_name, created_at, session_title, minutes_version } = found;
  return [
    folderName({ kind: project_kind, name: project_name }),
    formatNumericDate(created_at, locale, timeZone),
    withMeeting && found.kind === "item" && session_title,
    minutes_version !== null && `v${minutes_version}`,
  ]
    .filter(Boolean)
    .join(" · ");
}
