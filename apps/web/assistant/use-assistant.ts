import type { ApiClient } from "@rurove/api-client/create-client";
import type { AssistantSurface } from "@rurove/api-client/resources/assistant";
import { useEffect, useMemo } from "react";
import { type AppLocale, isAppLocale } from "../lib/locales";
import { ASSISTANT_SUGGESTIONS_CHANGED_EVENT } from "../lib/settings-events";
import { useSelected } from "../lib/store";
import { useStoredState } from "../lib/use-stored-state";
import { type Asked, createAssistant } from "./create-assistant";
import { useQuestionText } from "./use-question-text";

/** Until one is chosen, answers come in the language of the interface. */
const readLanguage = (stored: string | null): AppLocale | null => (isAppLocale(stored) ? stored : null);

/**
 * The assistant of a meeting, for as long as its page is open; whether anything of it is shown makes no difference.
 * Without a meeting or a member it is off.
 */
export function useAssistant(
  client: ApiClient,
  sessionId: string | null,
  surface: AssistantSurface,
  locale: AppLocale,
  conversation: string | null,
  userId: string | null,
) {
  const assistant = useMemo(
    () =>
      createAssistant({ client, sessionId: sessionId ?? "", userId: userId ?? "", surface, conversation }),
    [client, sessionId, userId, surface, conversation],
  );
  const isWanted = Boolean(sessionId && userId);
  useEffect(() => (isWanted ? assistant.open() : undefined), [assistant, isWanted]);
  useEffect(() => {
    if (!isWanted) return;
    const comeBack = () => document.visibilityState === "visible" && assistant.comeBack();
    const readAgain = () => void assistant.loadSuggestions();
    document.addEventListener("visibilitychange", comeBack);
    window.addEventListener(ASSISTANT_SUGGESTIONS_CHANGED_EVENT, readAgain);
    return () => {
      document.removeEventListener("visibilitychange", comeBack);
      window.removeEventListener(ASSISTANT_SUGGESTIONS_CHANGED_EVENT, readAgain);
    };
  }, [assistant, isWanted]);

  const [chosenLanguage, setLanguage] = useStoredState("dk.assistant.language", readLanguage);
  const language = chosenLanguage ?? locale;
  const { pending, failure, ...state } = useSelected(assistant.state, (now) => now);
  const textOf = useQuestionText(state.suggestions);
  return {
    ...assistant,
    ...state,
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
