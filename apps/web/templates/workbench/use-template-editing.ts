import type { MinutesTemplate } from "@rurove/api-client/resources/templates";
import { useEffect, useEffectEvent, useState } from "react";
import { flushSync } from "react-dom";
import { useSelected } from "../../lib/store";
import { useIsHere } from "../../lib/use-is-here";
import { refusalOf } from "../../service/refusal";
import type { TemplateSaving } from "./create-template-saving";
import type { TemplateText } from "./template-text";

/** A template while it is typed into. */
export function useTemplateEditing(saving: TemplateSaving, onSaved: (stored: MinutesTemplate) => void) {
  const { text, stored, hasChanges, isSaving, problem } = useSelected(saving, (state) => state);
  const [areNamesValid, setNamesValid] = useState(true);

  const isHere = useIsHere();

  const save = async () => {
    const before = saving.getState().text;
    if (!(await saving.save()) || !isHere()) return;
    const now = saving.getState();
    // At once: no key may go into a field whose words have just been saved. Whoever has typed on isn't finished.
    if (now.stored && now.text === before) flushSync(() => onSaved(now.stored as MinutesTemplate));
  };
  const goOn = useEffectEvent(() => {
    if (saving.getState().isSaving) void save();
  });
  // It was closed in the middle of that, and is open again.
  useEffect(() => goOn(), []);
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
