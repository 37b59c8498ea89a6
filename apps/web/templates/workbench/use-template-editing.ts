import type { MinutesTemplate } from "@rurove/api-client/resources/templates";
import { useState } from "react";
import { flushSync } from "react-dom";
import { useSelected } from "../../lib/store";
import { refusalOf } from "../../service/refusal";
import type { TemplateSaving } from "./create-template-saving";
import type { TemplateText } from "./template-text";

/** A template while it is typed into. */
export function useTemplateEditing(saving: TemplateSaving, onSaved: (stored: MinutesTemplate) => void) {
  const { text, stored, hasChanges, isSaving, problem } = useSelected(saving, (state) => state);
  const [areNamesValid, setNamesValid] = useState(true);

  const save = async () => {
    const before = saving.getState().text;
    if (!(await saving.save())) return;
    const now = saving.getState();
    // At once: no key may go into a field whose words have just been saved. Whoever has typed on isn't finished.
    if (now.stored && now.text === before) flushSync(() => onSaved(now.stored as MinutesTemplate));
  };
  return {
    text,
    stored,
    hasChanges,
    isSaving,
    areNamesValid,
    refusal: problem?.kind === "failed" ? refusalOf(problem.error) : null,
    isConflict: problem?.kind === "conflict",
    type: (changes: Partial<TemplateText>) => saving.type((now) => ({ ...now, ...changes })),
    tellValidity(areValid: boolean) {
      saving.setNamesValid(areValid);
      setNamesValid(areValid);
    },
    save,
    discard: saving.discard,
    /** Ends the choice between the two texts. */
    keepMine() {
      saving.settle(saving.getState().text);
      return save();
    },
  };
}
