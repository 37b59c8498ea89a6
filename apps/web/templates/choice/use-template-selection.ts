import { listMinutesTemplates, listMyTemplates } from "@rurove/api-client/resources/templates";
import { useMemo, useState } from "react";
import { useLocale } from "use-intl";
import { useTranslations } from "../../messages";
import { useAnswer } from "../../service/use-answer";
import { preselectedTemplate, templateChoices, templateRow } from "./template-choices";
import { useTemplateFavorites } from "./use-template-favorites";

interface SelectionOptions {
  /** The folder whose wishes count */
  projectId: string | undefined;
  /** Chosen from the start, in place of what the member most probably wants */
  initialKey: string | null;
}

/** One template of all that minutes can be made with. */
export function useTemplateSelection({ projectId, initialKey }: SelectionOptions) {
  const t = useTranslations("common.live.preset");
  const locale = useLocale();
  const catalog = useAnswer(listMinutesTemplates, { project_id: projectId, preview_locale: locale });
  const mine = useAnswer(listMyTemplates);
  const reload = () => void Promise.all([catalog.refetch(), mine.refetch()]);

  const { favorites, toggle: toggleFavorite } = useTemplateFavorites(catalog.data);
  const choices = useMemo(
    () => (catalog.data && mine.data ? templateChoices(catalog.data, mine.data, (preset) => t(preset)) : []),
    [catalog.data, mine.data, t],
  );
  const preselected = catalog.data ? preselectedTemplate(catalog.data, choices) : null;
  const [picked, setPicked] = useState(initialKey);
  const chosen =
    choices.find(({ key }) => key === picked) ?? choices.find(({ key }) => key === preselected?.key) ?? null;
  return {
    isLoaded: chosen !== null,
    hasFailed: catalog.isError || mine.isError,
    reload,
    choices,
    row: templateRow(choices, preselected?.key ?? null, favorites, picked),
    preselected,
    chosen,
    choose: setPicked,
    favorites,
    toggleFavorite,
  };
}

export type TemplateSelection = ReturnType<typeof useTemplateSelection>;
