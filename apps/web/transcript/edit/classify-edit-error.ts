import { ApiClientError, errorDetails } from "@rurove/api-client/create-client";
import { errorMessageKey, isIncidentBlockedError } from "../../lib/service-errors";

/** Why a transcript can't be corrected for a while, or any more */
const TRANSCRIPT_EDIT_LOCK_REASONS = [
  "generating",
  "saving",
  "bot_processing",
  "transcribing",
  "approved",
] as const;
export type TranscriptEditLock = (typeof TRANSCRIPT_EDIT_LOCK_REASONS)[number];

type EditError =
  /** The transcript has been changed elsewhere since it was read. */
  { kind: "incident" | "blank" | "changed" | "failed" } | { kind: "blocked"; reason: TranscriptEditLock };

export function classifyEditError(error: unknown): EditError {
  if (isIncidentBlockedError(error)) return { kind: "incident" };
  if (!(error instanceof ApiClientError)) return { kind: "failed" };
  if (error.status === 422 && Array.isArray(error.details))
    return { kind: error.details.some((entry) => isBlankEntry(entry)) ? "blank" : "failed" };
  if (error.status !== 409) return { kind: "failed" };
  if (errorMessageKey(error) === "transcript_changed") return { kind: "changed" };
  const reason = TRANSCRIPT_EDIT_LOCK_REASONS.find((known) => known === errorDetails(error)?.reason);
  return errorMessageKey(error) === "transcript_edit_blocked" && reason
    ? { kind: "blocked", reason }
    : { kind: "failed" };
}

const isBlankEntry = (entry: unknown) =>
  typeof entry === "object" && entry !== null && "type" in entry && entry.type === "blank";
