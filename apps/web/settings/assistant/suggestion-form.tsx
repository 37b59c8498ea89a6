import {
  type AssistantSuggestions,
  listAssistantSuggestions,
} from "@rurove/api-client/resources/assistant-suggestions";
import { type FormEvent, useEffect, useEffectEvent } from "react";
import { useSelected } from "../../lib/store";
import { useIsHere } from "../../lib/use-is-here";
import { useTranslations } from "../../messages";
import { changed } from "../../service/changed";
import { refusalOf } from "../../service/refusal";
import { Button, FormField, Notice, TextArea, TextInput, useDiscardGuard } from "../../ui";
import { useAtStake } from "../at-stake";
import { hasVisibleText, type SuggestionSaving } from "./begin-suggestion";

interface SuggestionFormProps {
  saving: SuggestionSaving;
  limits: AssistantSuggestions["limits"];
  /** Whether it was deleted elsewhere meanwhile */
  onEnd: (isGone?: boolean) => void;
}

/** The fields take keys at any time, also while they are being saved. */
export function SuggestionForm({ saving, limits, onEnd }: SuggestionFormProps) {
  const t = useTranslations("settings.assistant");
  const { custom_max, label_max_length, question_max_length } = limits;
  const { text, stored, hasChanges, problem, isSaving } = useSelected(saving, (state) => state);
  // Who has pressed "save" needn't wait for it.
  useAtStake(hasChanges && !isSaving ? "unsaved" : null, saving.discard);
  const isHere = useIsHere();
  const save = async () => {
    if ((await saving.save()) && isHere()) onEnd();
  };
  const begin = useEffectEvent(() => {
    // It was closed in the middle of that, and is open again.
    if (isSaving) void save();
    else void saving.resume();
  });
  useEffect(() => begin(), []);

  const refusal = problem?.kind === "failed" ? refusalOf(problem.error) : null;
  const isGone = stored.id !== null && refusal?.kind === "notFound";
  const discard = (gone?: boolean) => {
    saving.discard();
    onEnd(gone);
  };
  const endGone = useEffectEvent(() => {
    changed(listAssistantSuggestions);
    discard(true);
  });
  useEffect(() => {
    if (isGone) endGone();
  }, [isGone]);

  const { requestClose, discardDialog } = useDiscardGuard({ dirty: hasChanges, onDiscard: () => discard() });
  const submit = (event: FormEvent) => {
    event.preventDefault();
    if (!isSaving) void save();
  };
  const counter = (typed: string, max: number) => (
    <span className="num font-normal text-ink-600 text-xs">
      {t("form.count", { count: typed.length, max })}
    </span>
  );
  const isReady = hasVisibleText(text.label) && hasVisibleText(text.question);
  return (
    <form onSubmit={submit} className="flex flex-col gap-4">
      <h4 className="font-semibold">{t(stored.id ? "form.editTitle" : "form.addTitle")}</h4>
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
          onChange={({ target }) => saving.type((now) => ({ ...now, label: target.value }))}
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
          onChange={({ target }) => saving.type((now) => ({ ...now, question: target.value }))}
        />
      </FormField>
      {refusal && !isGone && (
        <Notice tone="danger" announce="alert">
          {refusal.kind === "conflict" ? t("customFull", { max: custom_max }) : t("saveFailed")}
        </Notice>
      )}
      <p className="phrase text-ink-600">{t("form.bothScreens")}</p>
      <div className="flex justify-end gap-2">
        <Button type="button" size="lg" onClick={() => (isSaving ? onEnd() : requestClose())}>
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
