import { apiPath, withQuery } from "../api-path";
import { type ApiClient, type AskingClient, errorDetails } from "../create-client";

const RATED_FIELDS = ["minutes", "transcript", "ux"] as const;
export type RatedField = (typeof RATED_FIELDS)[number];

export interface MinutesRating {
  scores: Partial<Record<RatedField, number | null>>;
  comments: Partial<Record<RatedField, string>>;
  other: string;
}

export interface MinutesFeedback extends MinutesRating {
  due: boolean;
  submitted: boolean;
}

const feedbackPath = (sessionId: string, version: number, action = "") =>
  withQuery(apiPath`minutes/${sessionId}/minutes-feedback` + action, { version });

export const getMinutesFeedback = (client: AskingClient, sessionId: string, version: number) =>
  client.get<MinutesFeedback>(feedbackPath(sessionId, version));

export async function sendMinutesFeedback(
  client: ApiClient,
  sessionId: string,
  version: number,
  rating: MinutesRating,
): Promise<void> {
  await client.post(feedbackPath(sessionId, version), rating);
}

export async function snoozeMinutesFeedback(client: ApiClient, sessionId: string, version: number) {
  await client.post(feedbackPath(sessionId, version, "/snooze"), {});
}

export function minutesFeedbackProblem(error: unknown): "no_score" | "comment_required" | null {
  const key = errorDetails(error)?.message_key;
  if (key === "minutes_feedback.no_score") return "no_score";
  return key === "minutes_feedback.comment_required" ? "comment_required" : null;
}

export function feedbackFieldsNeedingComment(error: unknown): RatedField[] {
  const fields = errorDetails(error)?.fields;
  if (minutesFeedbackProblem(error) !== "comment_required" || !Array.isArray(fields)) return [];
  return RATED_FIELDS.filter((field) => fields.includes(field));
}
