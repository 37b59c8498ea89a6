import { FEEDBACK_CATEGORIES } from "@rurove/api-client/resources/feedback";
import type { KeptPlace } from "../kept-here/kept-place";
import { choiceOf, eachOf, only, recordOf, text } from "../lib/complete";
import type { FeedbackWords } from "./create-feedback-draft";

export const KEPT_FEEDBACK: KeptPlace<FeedbackWords> = {
  kind: "feedback",
  sessionId: null,
  complete: recordOf<FeedbackWords>({ body: text, category: choiceOf(FEEDBACK_CATEGORIES, null) }),
};
export const KEPT_PICTURES: KeptPlace<readonly Blob[]> = {
  kind: "feedback pictures",
  sessionId: null,
  complete: eachOf(only((stored) => stored instanceof Blob)),
};
