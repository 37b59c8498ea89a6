import type { AssistantSurface } from "@rurove/api-client/resources/assistant";
import { listAssistantSuggestions } from "@rurove/api-client/resources/assistant-suggestions";
import { useEffect, useState } from "react";
import { useTranslations } from "../../messages";
import { useAnswer } from "../../service/use-answer";
import { ErrorNoticeWithRetry } from "../../ui";
import { SuggestionForm } from "./suggestion-form";
import { SuggestionList } from "./suggestion-list";
import { findUnfinished, type OwnSuggestion } from "./use-own-suggestion";

/** The questions that the assistant offers as buttons, while a meeting runs and after it. */
export function AssistantSection({ surface: initialSurface }: { surface: AssistantSurface }) {
  const t = useTranslations("settings.assistant");
  const { data: all, isError, refetch } = useAnswer(listAssistantSuggestions);
  const [surface, setSurface] = useState(initialSurface);
  const [edited, edit] = useState<OwnSuggestion | null>(null);
  /** The list comes back from a form, whose deleted question it may have to explain. */
  const [ended, setEnded] = useState<"form" | "gone" | null>(null);

  useEffect(() => {
    void findUnfinished().then((unfinished) => unfinished && edit((now) => now ?? unfinished));
  }, []);

  if (!all)
    return (
      isError && <ErrorNoticeWithRetry message={t("loadFailed")} retryLabel={t("reload")} onRetry={refetch} />
    );
  if (!all.enabled) return null;
  return edited ? (
    <SuggestionForm
      suggestion={edited}
      all={all}
      surface={surface}
      onEnd={(isGone) => {
        edit(null);
        setEnded(isGone ? "gone" : "form");
      }}
    />
  ) : (
    <SuggestionList all={all} surface={surface} onSurface={setSurface} onEdit={edit} ended={ended} />
  );
}
