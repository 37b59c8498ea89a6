import type { ProjectDetail } from "@rurove/api-client/resources/projects";
import {
  listMinutesTemplates,
  listMyTemplates,
  type MinutesTemplateCatalog,
  setFolderDefaultTemplate,
} from "@rurove/api-client/resources/templates";
import { useState } from "react";
import { useTranslations } from "../../messages";
import { changeOf } from "../../saving/change-texts";
import { useChange } from "../../saving/use-change";
import { changedTo } from "../../service/changed";
import { type LoadedAnswer, useLoadedAnswer } from "../../service/loaded-answer";
import { changeErrorCode, refusalOf } from "../../service/refusal";
import { useAnswer } from "../../service/use-answer";
import { type NamedTemplate, readFolderTemplate, templateChoiceOf } from "./folder-template";

/** The template that the folder's minutes begin with, and its change. */
export function useFolderTemplate(
  { id, name, kind }: ProjectDetail,
  loaded: LoadedAnswer<MinutesTemplateCatalog | undefined>,
) {
  const t = useTranslations("settings.templateManager");
  const preset = useTranslations("common.live.preset");
  const question = { project_id: id };
  const { data: catalog, error, refetch } = useLoadedAnswer(loaded);
  const own = useOwnTemplate(catalog);
  const { isBusy: isSaving, error: refused, run } = useChange();
  const [outcome, setOutcome] = useState<{ errorCode: string | null } | null>(null);

  const template =
    catalog &&
    readFolderTemplate(catalog, {
      preset: (key) => preset(key),
      inherit: (name) => t("inheritOrg", { preset: name }),
    });
  const isPersonal = kind === "personal";
  return {
    template: template && { ...template, shown: (isPersonal && own) || template.shown },
    source: catalog?.defaults.effective_source,
    /** The member's own wish, which comes before the folder's */
    own,
    canChange: !isPersonal && catalog?.permissions.can_manage_folder === true,
    loadErrorCode: !catalog && error ? refusalOf(error).code : null,
    reload: () => void refetch(),
    isSaving,
    /** How the last change ended; null until there was one */
    outcome: refused === null ? outcome : { errorCode: changeErrorCode(refused) },
    async choose(value: string) {
      if (isSaving || value === template?.value) return;
      setOutcome(null);
      const isDone = await run({
        of: `template of ${id}`,
        texts: changeOf(name),
        send: (client) => setFolderDefaultTemplate(client, id, templateChoiceOf(value)),
        ifLost: "again",
        onDone: (stored) => changedTo(stored, listMinutesTemplates, question),
      });
      if (isDone) setOutcome({ errorCode: null });
    },
  };
}

/** Null for a member who follows the folder. */
function useOwnTemplate(catalog: MinutesTemplateCatalog | undefined): NamedTemplate | null {
  const t = useTranslations("common.review.postStop.source");
  const preset = useTranslations("common.live.preset");
  const { effective, effective_source, effective_personal_template_id: id } = catalog?.defaults ?? {};
  const isOwn = effective_source === "user";
  const known = catalog?.org_templates?.find((template) => template.id === id);
  const mine = useAnswer(isOwn && id && !known ? listMyTemplates : null);
  if (!catalog || !effective || !isOwn) return null;
  if (!id) {
    const content = catalog.presets.find(({ key }) => key === effective)?.content ?? "";
    return { name: preset(effective), content };
  }
  return known ?? mine.data?.find((template) => template.id === id) ?? { name: t("mine"), content: "" };
}
