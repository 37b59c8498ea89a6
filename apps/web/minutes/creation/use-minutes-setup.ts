import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import type { EndSessionRequest } from "@rurove/api-client/resources/sessions";
import { listMinutesTemplates, listMyTemplates } from "@rurove/api-client/resources/templates";
import { useEffect, useEffectEvent, useMemo, useState } from "react";
import { useLocale } from "use-intl";
import { SETTINGS_CLOSED_EVENT } from "../../lib/settings-events";
import { useTranslations } from "../../messages";
import { loadAccountProfile } from "../../service/account-profile";
import { useAnswer } from "../../service/use-answer";
import { preselectedTemplate, templateChoices, templateRow } from "../../templates/template-choices";
import { readTemplateKey, storedTemplateKey } from "../../templates/template-keys";
import { DISCUSSION_TITLE } from "../../templates/template-outline";
import { useTemplateFavorites } from "../../templates/use-template-favorites";

export const DETAILS = ["standard", "detailed"] as const;

/** A meeting that the service is still taking in */
export interface PendingMeeting {
  title: string;
  projectId: string;
  context: string;
  transcript: readonly unknown[];
}

interface SetupOptions {
  review: MinutesReview | null;
  pending?: PendingMeeting;
  /** Begins with the settings of the last run. */
  regenerating: boolean;
}

/** What minutes are made with. It all lives in the page; a new visit begins with the defaults. */
export function useMinutesSetup({ review, pending, regenerating }: SetupOptions) {
  const t = useTranslations("common.live.preset");
  const locale = useLocale();
  const last = regenerating ? review?.generation.settings : null;
  const project_id = review?.session.project_id ?? pending?.projectId;

  const catalog = useAnswer(listMinutesTemplates, { project_id, preview_locale: locale });
  const mine = useAnswer(listMyTemplates);
  const reload = () => void Promise.all([catalog.refetch(), mine.refetch()]);
  const readChanges = useEffectEvent(reload);
  useEffect(() => {
    const onClosed = () => readChanges();
    window.addEventListener(SETTINGS_CLOSED_EVENT, onClosed);
    return () => window.removeEventListener(SETTINGS_CLOSED_EVENT, onClosed);
  }, []);

  const [hasFavoriteFailed, setFavoriteFailed] = useState(false);
  const { favorites, toggle } = useTemplateFavorites(catalog.data, () => setFavoriteFailed(true));
  const choices = useMemo(
    () => (catalog.data && mine.data ? templateChoices(catalog.data, mine.data, (preset) => t(preset)) : []),
    [catalog.data, mine.data, t],
  );
  const preselected = catalog.data ? preselectedTemplate(catalog.data, choices) : null;
  const [picked, setPicked] = useState(() => storedTemplateKey(last?.personal_template_id, last?.preset));
  const template =
    choices.find(({ key }) => key === picked) ?? choices.find(({ key }) => key === preselected?.key) ?? null;

  const profile = useAnswer(loadAccountProfile).data;
  const [chosenLanguage, setLanguage] = useState<string | null>(last ? (last.minutes_language ?? "") : null);
  const language = chosenLanguage ?? profile?.minutes_language ?? "";

  const [chosenDetail, setDetail] = useState<string>(last?.detail ?? DETAILS[0]);
  const hasDiscussion = template?.sections.includes(DISCUSSION_TITLE) ?? false;
  const detail = hasDiscussion ? chosenDetail : DETAILS[0];

  const folderContext = review?.session.folder_context ?? "";
  const [ownContext, setContext] = useState<string | null>(null);
  const knownContext = (review ? review.session.context : pending?.context) || folderContext;
  const context = ownContext ?? knownContext;

  return {
    templates: {
      isLoaded: template !== null,
      hasFailed: catalog.isError || mine.isError,
      reload,
      choices,
      row: templateRow(choices, preselected?.key ?? null, favorites, picked),
      preselected,
      chosen: template,
      choose: setPicked,
      favorites,
      hasFavoriteFailed,
      toggleFavorite(key: string) {
        setFavoriteFailed(false);
        toggle(key);
      },
    },
    language,
    setLanguage,
    hasDiscussion,
    detail,
    setDetail,
    context,
    /** Somebody has typed what only this page knows. */
    hasNewContext: context.trim() !== knownContext.trim(),
    setContext,
    folderContext,
    request: (): EndSessionRequest => ({
      preset: null,
      personal_template_id: null,
      ...(template && readTemplateKey(template.key)),
      minutes_language: language || null,
      detail,
      context: context.trim() === "" ? null : context,
    }),
  };
}

export type MinutesSetup = ReturnType<typeof useMinutesSetup>;
