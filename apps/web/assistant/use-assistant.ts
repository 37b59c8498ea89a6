import type { AssistantSurface } from "@rurove/api-client/resources/assistant";
import { listAssistantSuggestions } from "@rurove/api-client/resources/assistant-suggestions";
import { useEffect, useMemo, useState } from "react";
import { type AppLocale, appLocales } from "../lib/locales";
import { useSelected } from "../lib/store";
import { storedOption } from "../lib/stored-choice";
import { useReturn } from "../lib/use-return";
import { useStoredState } from "../lib/use-stored-state";
import { getApiClient } from "../service/registry";
import { useAnswer } from "../service/use-answer";
import { type Asked, createAssistant } from "./create-assistant";
import { starterQuestions, usualStarters } from "./starter-questions";
import { useQuestionText } from "./use-question-text";

/** Until one is chosen, answers come in the language of the interface. */
export const answerLanguage = storedOption("dk.assistant.language", appLocales, null);

/**
 * The assistant of a meeting, for as long as its page is open; whether anything of it is shown makes no difference.
 * Without a meeting or a member it is off.
 */
export function useAssistant(
  sessionId: string | null,
  surface: AssistantSurface,
  locale: AppLocale,
  conversation: string | null,
  userId: string | null,
) {
  // A page that records outlives its session; what was asked there goes on, and the client with it.
  const [client] = useState(getApiClient);
  const assistant = useMemo(
    () =>
      createAssistant({ client, sessionId: sessionId ?? "", userId: userId ?? "", surface, conversation }),
    [client, sessionId, userId, surface, conversation],
  );
  const isWanted = Boolean(sessionId && userId);
  useEffect(() => (isWanted ? assistant.open() : undefined), [assistant, isWanted]);
  const { data: arranged, refetch } = useAnswer(isWanted ? listAssistantSuggestions : null);
  const suggestions = useMemo(
    () => (arranged ? starterQuestions(arranged, surface) : usualStarters(surface)),
    [arranged, surface],
  );
  useReturn(() => {
    if (!isWanted) return;
    assistant.comeBack();
    void refetch();
  });

  const [chosenLanguage, setLanguage] = useStoredState(answerLanguage);
  const language = chosenLanguage ?? locale;
  const { pending, failure, ...state } = useSelected(assistant.state, (now) => now);
  const textOf = useQuestionText(suggestions);
  return {
    ...assistant,
    ...state,
    suggestions,
    pending: pending && {
      ...pending,
      requestId: pending.question.request_id,
      text: textOf(pending.question),
    },
    failure: failure && { ...failure, text: textOf(failure.question) },
    ask: (asked: Asked) => assistant.ask(asked, language),
    language,
    setLanguage: (next: AppLocale) => setLanguage(next),
  };
}

export type AssistantController = ReturnType<typeof useAssistant>;
