import {
  listMinutesTemplates,
  type MinutesTemplateCatalog,
  setMyDefaultTemplate,
} from "@rurove/api-client/resources/templates";
import { useTranslations } from "../../messages";
import { changeOf } from "../../saving/change-texts";
import { useNewestChoice } from "../../saving/use-newest-choice";
import { changed, changedTo } from "../../service/changed";
import { INHERIT_TEMPLATE_KEY, readTemplateKey, storedTemplateKey } from "../choice/template-keys";

const defaultKey = ({ defaults: { user } }: MinutesTemplateCatalog): string =>
  storedTemplateKey(user.personal_template_id, user.preset) ?? INHERIT_TEMPLATE_KEY;

/** The template that the member's minutes begin with. A choice goes back when it can't be stored. */
export function useTemplateDefault(catalog: MinutesTemplateCatalog | undefined) {
  const t = useTranslations("settings.personalMinutes");
  const { pending, choose } = useNewestChoice((key: string) => ({
    of: "default template",
    texts: changeOf(t("templatesTitle")),
    send: (client) => setMyDefaultTemplate(client, readTemplateKey(key) ?? undefined),
    ifLost: "again",
    onDone(stored: MinutesTemplateCatalog) {
      // Every folder's answer has it too.
      changed(listMinutesTemplates);
      changedTo(stored, listMinutesTemplates);
    },
  }));
  const chosen = pending?.value ?? (catalog ? defaultKey(catalog) : null);
  return {
    chosen,
    isSaving: pending !== null,
    /** False when there was nothing to change, or another choice was made meanwhile */
    choose: async (key: string): Promise<boolean> => key !== chosen && choose(key),
  };
}
