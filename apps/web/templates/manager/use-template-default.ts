import {
  listMinutesTemplates,
  type MinutesTemplateCatalog,
  setMyDefaultTemplate,
} from "@rurove/api-client/resources/templates";
import { useState } from "react";
import { carryOut } from "../../saving/carry-out";
import { changed, changedTo } from "../../service/changed";
import { getApiClient } from "../../service/registry";
import { INHERIT_TEMPLATE_KEY, readTemplateKey, storedTemplateKey } from "../choice/template-keys";

const defaultKey = ({ defaults: { user } }: MinutesTemplateCatalog): string =>
  storedTemplateKey(user.personal_template_id, user.preset) ?? INHERIT_TEMPLATE_KEY;

/** The template that the member's minutes begin with. A choice shows at once, and goes back when it can't be stored. */
export function useTemplateDefault(catalog: MinutesTemplateCatalog | undefined) {
  const [pending, setPending] = useState<string | null>(null);
  const stored = catalog ? defaultKey(catalog) : null;
  return {
    chosen: pending ?? stored,
    isSaving: pending !== null,
    /** False when there was nothing to change */
    async choose(key: string): Promise<boolean> {
      const template = readTemplateKey(key);
      if (pending !== null || key === stored || (!template && key !== INHERIT_TEMPLATE_KEY)) return false;
      setPending(key);
      try {
        const outcome = await carryOut({
          send: () => setMyDefaultTemplate(getApiClient(), template ?? undefined),
          read: () => listMinutesTemplates(getApiClient()),
          isDone: (found) => defaultKey(found) === key,
        });
        if (outcome.kind === "outdated") throw outcome.error;
        // Every folder's answer has it too.
        changed(listMinutesTemplates);
        changedTo(outcome.kind === "answered" ? outcome.answer : outcome.stored, listMinutesTemplates);
        return true;
      } finally {
        setPending(null);
      }
    },
  };
}
