import type { SearchResultItem } from "@rurove/api-client/resources/search";
import { useLocale } from "use-intl";
import { formatNumericDate, useDisplayTimeZone } from "../lib/format";
import { useTranslations } from "../messages";

/** The folder, the day and the version, in a line; with the meeting where the row doesn't name it otherwise. */
export function useFoundPlace(found: SearchResultItem, { withMeeting = false } = {}): string {
  const projects = useTranslations("common.projects");
  const locale = useLocale();
  const timeZone = useDisplayTimeZone();
  const { project_kind, project_name, created_at, session_title, minutes_version } = found;
  return [
    project_kind === "personal" ? projects("personalName") : project_name,
    formatNumericDate(created_at, locale, timeZone),
    withMeeting && found.kind === "item" && session_title,
    minutes_version !== null && `v${minutes_version}`,
  ]
    .filter(Boolean)
    .join(" · ");
}
