import { type MinutesProfile, minutesProfiles } from "@rurove/api-client/minutes-profiles";
import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import type { EndSessionRequest } from "@rurove/api-client/resources/sessions";
import { useState } from "react";
import { useKeptText } from "../../kept-here/use-kept-text";
import { loadAccountProfile } from "../../service/account-profile";
import { useAnswer } from "../../service/use-answer";
import { readTemplateKey, storedTemplateKey } from "../../templates/choice/template-keys";
import { useTemplateSelection } from "../../templates/choice/use-template-selection";

/** The built-in templates come in the language of the page. */
const DISCUSSION_TITLES = Object.values<MinutesProfile>(minutesProfiles).map(({ discussion }) => discussion);

export const DETAILS = ["standard", "detailed"] as const;

/** A meeting that the service is still taking in */
export interface PendingMeeting {
  title: string;
  projectId: string;
  context: string;
  transcript: readonly unknown[];
}

interface SetupOptions {
  sessionId: string;
  review: MinutesReview | null;
  pending?: PendingMeeting;
  /** Begins with the settings of the last run. */
  regenerating: boolean;
}

/** What minutes are made with. A new visit begins with the defaults; only what was typed is still there. */
export function useMinutesSetup({ sessionId, review, pending, regenerating }: SetupOptions) {
  const last = regenerating ? review?.generation.settings : null;

  const templates = useTemplateSelection({
    projectId: review?.session.project_id ?? pending?.projectId,
    initialKey: storedTemplateKey(last?.personal_template_id, last?.preset),
  });
  const { chosen: template } = templates;

  const profile = useAnswer(loadAccountProfile).data;
  const [chosenLanguage, setLanguage] = useState<string | null>(last ? (last.minutes_language ?? "") : null);
  const language = chosenLanguage ?? profile?.minutes_language ?? "";

  const [chosenDetail, setDetail] = useState<string>(last?.detail ?? DETAILS[0]);
  // Most have one: until they are there its place is held, and the field below stays where somebody types.
  const hasDiscussion = template?.sections.some((title) => DISCUSSION_TITLES.includes(title)) ?? true;
  const detail = hasDiscussion ? chosenDetail : DETAILS[0];

  const folderContext = review?.session.folder_context ?? "";
  const [ownContext, setContext, contextPlace] = useKeptText("background", sessionId);
  const knownContext = (review ? review.session.context : pending?.context) || folderContext;
  const context = ownContext ?? knownContext;

  return {
    templates,
    language,
    setLanguage,
    hasDiscussion,
    detail,
    setDetail,
    context,
    /** Somebody has typed what only this page knows. */
    hasNewContext: context.trim() !== knownContext.trim(),
    setContext,
    /** Where it waits while it is typed */
    contextPlace,
    forgetTyped: () => setContext(null),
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
