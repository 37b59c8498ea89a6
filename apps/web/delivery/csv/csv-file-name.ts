import type { Tracker } from "@rurove/desktop-contract/connectors";
import { fittingStem, WINDOWS_DEVICE } from "@rurove/desktop-contract/file-names";
import { connectorProviderLabels } from "../../connectors/connector-providers";
import { fileStemOf } from "../../lib/file-stem-of";
import { dateInTimeZone } from "../../lib/time-zone";

interface CsvFile {
  meetingTitle: string;
  provider: Tracker;
  /** Where the issues are to be, if that is known */
  project?: string | null;
}

/** A long project leaves the title some words. */
const PROJECT_END_MAX_BYTES = 160;

/** Tells the files of one day apart: by meeting, service and project. Where that gets too long, the title gives way. */
export function csvFileName(
  { meetingTitle, provider, project }: CsvFile,
  timeZone: string,
  now = Date.now(),
): string {
  const day = `_${dateInTimeZone(now, timeZone).replaceAll("-", "")}.csv`;
  const place = project?.trim() && `_${fittingStem(fileStemOf(project), day, PROJECT_END_MAX_BYTES)}`;
  const end = `_${connectorProviderLabels[provider]}${place || ""}${day}`;
  const title = meetingTitle.trim() ? fileStemOf(meetingTitle) : "minutes";
  const name = fittingStem(title, end) + end;
  return WINDOWS_DEVICE.test(name) ? `_${name}` : name;
}
