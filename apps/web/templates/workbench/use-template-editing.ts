import type { MinutesTemplate } from "@rurove/api-client/resources/templates";
import { useEffect, useEffectEvent, useState } from "react";
import { flushSync } from "react-dom";
import { useSelected } from "../../lib/store";
import { useTranslations } from "../../messages";
import { useLeftSave } from "../../saving/use-left-save";
import { refusalOf } from "../../service/refusal";
import { LEFT_TEMPLATE } from "./begin-editing";
import type { TemplateSaving } from "./create-template-saving";
import type { TemplateText } from "./template-text";

/** A template while it is typed into. */
export function useTemplateEditing(saving: TemplateSaving, onSaved: (stored: MinutesTemplate) => void) {
  const { text, stored, hasChanges, isSaving, problem } = useSelected(saving, (state) => state);
  const [areNamesValid, setNamesValid] = useState(true);

  const t = useTranslations("settings");
  const name = text.name.trim() || t("templateScreens.untitled");
  const isOpen = useLeftSave(isSaving, {
    kind: LEFT_TEMPLATE,
    editor: saving,
    save: saving.save,
    texts: {
      saved: t("templateScreens.saved", { name }),
      failed: t("navigation.notSaved", { name, section: t("personalLabels.templates") }),
    },
  });

  const save = async () => {
    const before = saving.getState().text;
    if (!(await saving.save()) || !isOpen()) return;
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
