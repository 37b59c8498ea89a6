import { TEMPLATE_PRESETS } from "@rurove/api-client/resources/templates";
import { completeRecord, type KeptRecord } from "../../kept-here/create-kept-entry";
import type { KeptPlace } from "../../kept-here/kept-place";
import { choiceOf, orElse, recordOf, text } from "../../lib/complete";
import { completeKeptText } from "../../saving/complete-kept-text";
import type { KeptText } from "../../saving/create-saving";
import type { TemplateText } from "./template-text";

export const KEPT_TEMPLATE: KeptPlace<KeptRecord<KeptText<TemplateText>>> = {
  kind: "template",
  sessionId: null,
  complete: completeRecord(
    completeKeptText(
      recordOf<TemplateText>({
        name: orElse(text, ""),
        content: text,
        writingGuidance: orElse(text, ""),
        preset: choiceOf(TEMPLATE_PRESETS, "standard"),
      }),
    ),
  ),
};
