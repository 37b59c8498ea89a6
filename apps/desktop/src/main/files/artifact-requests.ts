import { TRACKERS } from "@rurove/desktop-contract/connectors";
import { among, type Guard, UUID_FORM as ID, integerFrom, recordOf } from "@rurove/desktop-contract/record";
import type { ValidatedLocalRequest } from "../service/requests/validate-request";
import type { ArtifactFormat } from "./artifact-formats";

const DOCUMENT_FILE = new RegExp(
  `^/api/v1/minutes/${ID}/versions/[1-9][0-9]{0,8}/document/${ID}/file\\?fmt=(docx|md|preview)$`,
);
const CSV_EXPORT = new RegExp(`^/api/v1/minutes/${ID}/external-actions/csv$`);
/** Whatever its query: the answer holds an address that the page must not see. */
const RECORDING = /^\/api\/v1\/audio-recordings\/[^/]+\/download-grant(?:\?|$)/;

const anything: Guard<unknown> = (_value): _value is unknown => true;
const isCsvExport = recordOf(
  {
    version: integerFrom(1),
    provider: among(TRACKERS),
    rows: (value): value is unknown[] => Array.isArray(value) && value.length > 0,
  },
  { optional: { binding_id: anything, project_label: anything } },
);

/** The kind of file that a request asks the service for; null when it is about something else. */
export const requestedArtifact = ({
  method,
  path,
  body,
}: ValidatedLocalRequest): ArtifactFormat | "recording" | null => {
  if (method === "GET") return (DOCUMENT_FILE.exec(path)?.[1] as ArtifactFormat | undefined) ?? null;
  if (method !== "POST") return null;
  if (RECORDING.test(path)) return "recording";
  const isExport = CSV_EXPORT.test(path) && body?.kind === "json" && isCsvExport(JSON.parse(body.text));
  return isExport ? "csv" : null;
};
