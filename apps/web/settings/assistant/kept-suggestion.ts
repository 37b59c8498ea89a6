import type { SuggestionDraft } from "@rurove/api-client/resources/assistant-suggestions";
import type { KeptPlace } from "../../kept-here/kept-place";
import { orElse, recordOf, text } from "../../lib/complete";
import { completeKeptText } from "../../saving/complete-kept-text";
import type { KeptText } from "../../saving/create-saving";

export const KEPT_SUGGESTION: KeptPlace<KeptText<SuggestionDraft>> = {
  kind: "assistant suggestion",
  sessionId: null,
  complete: completeKeptText(recordOf<SuggestionDraft>({ label: orElse(text, ""), question: text })),
};
