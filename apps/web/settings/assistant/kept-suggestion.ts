import type { SuggestionDraft } from "@rurove/api-client/resources/assistant-suggestions";
import { completeRecord, type KeptRecord } from "../../kept-here/create-kept-entry";
import type { KeptPlace } from "../../kept-here/kept-place";
import { recordOf, text } from "../../lib/complete";
import { completeKeptText } from "../../saving/complete-kept-text";
import type { KeptText } from "../../saving/create-saving";

export const KEPT_SUGGESTION: KeptPlace<KeptRecord<KeptText<SuggestionDraft>>> = {
  kind: "assistant suggestion",
  sessionId: null,
  complete: completeRecord(completeKeptText(recordOf<SuggestionDraft>({ label: text, question: text }))),
};
