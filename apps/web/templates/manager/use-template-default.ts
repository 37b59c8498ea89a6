import {
  listMinutesTemplates,
  type MinutesTemplateCatalog,
  setMyDefaultTemplate,
} from "@rurove/api-client/resources/templates";
import { carryOut } from "../../saving/carry-out";
import { useNewestChoice } from "../../saving/use-newest-choice";
import { changed, changedTo } from "../../service/changed";
import { getApiClient } from "../../service/registry";
import { INHERIT_TEMPLATE_KEY, readTemplateKey, storedTemplateKey } from "../choice/template-keys";

const defaultKey = ({ defaults: { user } }: MinutesTemplateCatalog): string =>
  storedTemplateKey(user.personal_template_id, user.preset) ?? INHERIT_TEMPLATE_KEY;

/** The template that the member's minutes begin with. A choice goes back when it can't be stored. */
export function useTemplateDefault(catalog: MinutesTemplateCatalog | undefined) {
  const client = getApiClient();
  const { pending, choose } = useNewestChoice(async (key: string) => {
    const outcome = await carryOut({
      send: () => setMyDefaultTemplate(client, readTemplateKey(key) ?? undefined),
      read: () => listMinutesTemplates(client),
      isDone: (found) => defaultKey(found) === key,
    });
    if (outcome.kind === "outdated") throw outcome.error;
    // Every folder's answer has it too.
    changed(listMinutesTemplates);
    changedTo(outcome.kind === "answered" ? outcome.answer : outcome.stored, listMinutesTemplates);
  });
  const chosen = pending?.value ?? (catalog ? defaultKey(catalog) : null);
  return {
    chosen,
    isSaving: pending !== null,
    /** False when there was nothing to change, or another choice was made meanwhile */
    choose: async (key: string): Promise<boolean> => key !== chosen && choose(key),
  };
}
