import type { AssistantSurface } from "@rurove/api-client/resources/assistant";
import { listAssistantSuggestions } from "@rurove/api-client/resources/assistant-suggestions";
import { useEffect, useEffectEvent, useState } from "react";
import { UnreadWords } from "../../kept-here/unread-words";
import { useTranslations } from "../../messages";
import { useAnswer } from "../../service/use-answer";
import { ErrorNoticeWithRetry } from "../../ui";
import { editSuggestion, interruptedSuggestion, type SuggestionSaving } from "./begin-suggestion";
import { KEPT_SUGGESTION } from "./kept-suggestion";
import { SuggestionForm } from "./suggestion-form";
import { SuggestionList } from "./suggestion-list";

/** The questions that the assistant offers as buttons, while a meeting runs and after it. */
export function AssistantSection({ surface: initialSurface }: { surface: AssistantSurface }) {
  const t = useTranslations("settings.assistant");
  const { data: all, isError, refetch } = useAnswer(listAssistantSuggestions);
  const [surface, setSurface] = useState(initialSurface);
  const [edited, edit] = useState<SuggestionSaving | null>(null);
  /** The list comes back from a form, whose deleted question it may have to explain. */
  const [ended, setEnded] = useState<"form" | "gone" | null>(null);

  const resume = useEffectEvent(async () => {
    const interrupted = all && (await interruptedSuggestion(all, surface));
    if (interrupted) edit((now) => now ?? interrupted);
  });
  const isLoaded = all !== undefined;
  useEffect(() => {
    if (isLoaded) void resume();
  }, [isLoaded]);

  if (!all)
    return (
      isError && <ErrorNoticeWithRetry message={t("loadFailed")} retryLabel={t("reload")} onRetry={refetch} />
    );
  if (!all.enabled) return null;
  return (
    <>
      <UnreadWords place={KEPT_SUGGESTION} className="mb-4" />
      {edited ? (
        <SuggestionForm
          saving={edited}
          limits={all.limits}
          onEnd={(isGone) => {
            edit(null);
            setEnded(isGone ? "gone" : "form");
          }}
        />
      ) : (
        <SuggestionList
          all={all}
          surface={surface}
          onSurface={setSurface}
          onEdit={(suggestion) => edit(editSuggestion(suggestion, all, surface))}
          ended={ended}
        />
      )}
    </>
  );
}
