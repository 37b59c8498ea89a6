import type { Tracker } from "@rurove/desktop-contract/connectors";
import { WINDOWS_DEVICE } from "@rurove/desktop-contract/file-names";
import { connectorProviderLabels } from "../../connectors/connector-providers";
import { fileStemOf } from "../../lib/save-file";
import { dateInTimeZone } from "../../lib/time-zone";

interface CsvFile {
  meetingTitle: string;
  provider: Tracker;
  /** Where the issues are to be, if that is known */
  project?: string | null;
}

/** Tells the files of one day apart: by meeting, service and project. */
export function csvFileName(
  { meetingTitle, provider, project }: CsvFile,
  timeZone: string,
  now = Date.now(),
): string {
  const parts = [
    meetingTitle.trim() ? fileStemOf(meetingTitle) : "minutes",
    connectorProviderLabels[provider],
    project?.trim() && fileStemOf(project),
    dateInTimeZone(now, timeZone).replaceAll("-", ""),
  ];
  const name = `${parts.filter(Boolean).join("_")}.csv`;
  return WINDOWS_DEVICE.test(name) ? `_${name}` : name;
}
