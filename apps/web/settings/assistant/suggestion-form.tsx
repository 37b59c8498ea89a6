import type { AssistantSurface } from "@rurove/api-client/resources/assistant";
import type { AssistantSuggestions } from "@rurove/api-client/resources/assistant-suggestions";
import { type FormEvent, useEffect, useEffectEvent } from "react";
import { useTranslations } from "../../messages";
import { refusalOf } from "../../service/refusal";
import { Button, FormField, Notice, TextArea, TextInput, useDiscardGuard } from "../../ui";
import { hasVisibleText, type OwnSuggestion, useOwnSuggestion } from "./use-own-suggestion";

interface SuggestionFormProps {
  suggestion: OwnSuggestion;
  all: AssistantSuggestions;
  surface: AssistantSurface;
  /** Whether it was deleted elsewhere meanwhile */
  onEnd: (isGone?: boolean) => void;
}

/** The fields take keys at any time, also while they are being saved. */
export function SuggestionForm({ suggestion, all, surface, onEnd }: SuggestionFormProps) {
  const t = useTranslations("settings.assistant");
  const { custom_max, label_max_length, question_max_length } = all.limits;
  const own = useOwnSuggestion(suggestion, all, surface);
  const { text, problem, isSaving } = own;
  const resume = useEffectEvent(() => own.resume());
  useEffect(() => void resume(), []);

  const refusal = problem?.kind === "failed" ? refusalOf(problem.error) : null;
  const isGone = suggestion.id !== null && refusal?.kind === "notFound";
  const end = useEffectEvent((gone: boolean) => {
    own.discard();
    onEnd(gone);
  });
  useEffect(() => {
    if (isGone) end(true);
  }, [isGone]);

  const { requestClose, discardDialog } = useDiscardGuard({
    dirty: own.hasChanges,
    busy: isSaving,
    onDiscard() {
      own.discard();
      onEnd();
    },
  });
  const submit = async (event: FormEvent) => {
    event.preventDefault();
    if (!isSaving && (await own.save())) onEnd();
  };
  const counter = (typed: string, max: number) => (
    <span className="num font-normal text-ink-600 text-xs">
      {t("form.count", { count: typed.length, max })}
    </span>
  );
  const isReady = hasVisibleText(text.label) && hasVisibleText(text.question);
  return (
    <form onSubmit={submit} className="flex flex-col gap-4">
      <h4 className="font-semibold">{t(suggestion.id ? "form.editTitle" : "form.addTitle")}</h4>
      <FormField
        label={
          <span className="flex items-end justify-between gap-3">
            {t("form.label")}
            {counter(text.label, label_max_length)}
          </span>
        }
        hint={t("form.labelHint")}
      >
        <TextInput
          // The form opens because somebody wants to type here.
          autoFocus
          maxLength={label_max_length}
          value={text.label}
          onChange={({ target }) => own.type((now) => ({ ...now, label: target.value }))}
        />
      </FormField>
      <FormField
        label={
          <span className="flex items-end justify-between gap-3">
            {t("form.question")}
            {counter(text.question, question_max_length)}
          </span>
        }
        hint={t("form.questionHint")}
      >
        <TextArea
          rows={5}
          maxLength={question_max_length}
          value={text.question}
          onChange={({ target }) => own.type((now) => ({ ...now, question: target.value }))}
        />
      </FormField>
      {refusal && !isGone && (
        <Notice tone="danger" announce="alert">
          {refusal.kind === "conflict" ? t("customFull", { max: custom_max }) : t("saveFailed")}
        </Notice>
      )}
      <p className="phrase text-ink-600">{t("form.bothScreens")}</p>
      <div className="flex justify-end gap-2">
        <Button type="button" size="lg" busy={isSaving} onClick={requestClose}>
          {t("cancel")}
        </Button>
        <Button variant="primary" size="lg" busy={isSaving} disabled={!isReady}>
          {t("form.save")}
        </Button>
      </div>
      {discardDialog}
    </form>
  );
}
