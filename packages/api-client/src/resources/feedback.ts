import { apiPath } from "../api-path";
import type { ApiClient, AskingClient } from "../create-client";

export const FEEDBACK_CATEGORIES = ["bug", "improvement", "other"] as const;
export const FEEDBACK_MAX_LENGTH = 4000;
export const FEEDBACK_MAX_PICTURES = 5;
export const FEEDBACK_PICTURE_MAX_BYTES = 2 * 1024 * 1024;

export interface Feedback {
  /** Whoever sends it again hasn't said it twice. */
  request_id: string;
  body: string;
  category?: (typeof FEEDBACK_CATEGORIES)[number];
  pagePath: string;
  locale: string;
  viewportWidth: number;
  viewportHeight: number;
  screenshots: readonly Blob[];
}

export async function isFeedbackAvailable(client: AskingClient): Promise<boolean> {
  const { enabled } = await client.get<{ enabled: boolean }>(apiPath`orgs/feedback/availability`);
  return enabled;
}

export function submitFeedback(client: ApiClient, feedback: Feedback) {
  const form = new FormData();
  form.append("request_id", feedback.request_id);
  form.append("body", feedback.body);
  if (feedback.category) form.append("category", feedback.category);
  form.append("page_path", feedback.pagePath);
  form.append("locale", feedback.locale);
  form.append("viewport_width", String(feedback.viewportWidth));
  form.append("viewport_height", String(feedback.viewportHeight));
  for (const [index, screenshot] of feedback.screenshots.entries())
    form.append("images", screenshot, `screenshot-${index + 1}`);
  return client.post(apiPath`orgs/feedback`, form, { timeoutMs: 120_000 });
}
