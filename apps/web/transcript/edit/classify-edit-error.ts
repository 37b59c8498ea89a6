import { refusalOf } from "../../service/refusal";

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
  const refusal = refusalOf(error);
  if (refusal.kind === "incident") return { kind: "incident" };
  if (refusal.kind === "invalid" && refusal.faults.some(({ type }) => type === "blank"))
    return { kind: "blank" };
  if (refusal.key === "transcript_changed") return { kind: "changed" };
  const reason = TRANSCRIPT_EDIT_LOCK_REASONS.find((known) => known === refusal.details.reason);
  return refusal.key === "transcript_edit_blocked" && reason
    ? { kind: "blocked", reason }
    : { kind: "failed" };
}
