import { ASSISTANT_QUESTION_MAX_LENGTH, type AssistantSurface } from "@rurove/api-client/resources/assistant";
import type { KeyboardEvent, Ref } from "react";
import { useLocale } from "use-intl";
import { ChevronDownIcon, LanguageGlobeIcon, SendIcon } from "../../icons";
import { languageName } from "../../languages";
import { isComposing } from "../../lib/is-composing";
import { appLocales } from "../../lib/locales";
import { openQuotaSettings } from "../../lib/settings-events";
import { useSelected } from "../../lib/store";
import { useTranslations } from "../../messages";
import { Button, Notice, PopoverMenu, toolButtonLook } from "../../ui";
import type { Asked, AssistantLock } from "../create-assistant";
import type { AssistantController } from "../use-assistant";
import { MoreStarters } from "./starters";

/** From here on the count of characters is worth its place. */
const COUNTED_FROM = 900;

interface QuestionFormProps {
  surface: AssistantSurface;
  controller: AssistantController;
  onAsk: (asked: Asked) => void;
  lock: AssistantLock | null;
  hasTranscript: boolean;
  field: Ref<HTMLTextAreaElement>;
}

/** Where questions are written, and what stands in the way of sending them. */
export function QuestionForm({ surface, controller, onAsk, lock, hasTranscript, field }: QuestionFormProps) {
  const t = useTranslations("common.assistant");
  const text = useSelected(controller.draft, (draft) => draft.text);
  const { pending, turns, failure, suggestions } = controller;
  const isBusy = pending !== null;
  const canSend = !lock && hasTranscript;
  const isFull = text.length >= ASSISTANT_QUESTION_MAX_LENGTH;
  const hasBegun = turns.length > 0 || isBusy || failure !== null;
  const send = () => canSend && onAsk(text);

  const onKeyDown = (event: KeyboardEvent) => {
    // With an input method, Enter takes over what it offers.
    if (event.key !== "Enter" || event.shiftKey || isComposing(event.nativeEvent)) return;
    event.preventDefault();
    send();
  };

  return (
    <form
      aria-label={t("inputLabel")}
      className="flex-none px-[18px] pt-1.5 pb-2.5 max-sm:border-ink-200 max-sm:border-t max-sm:px-3"
      onSubmit={(event) => {
        event.preventDefault();
        send();
      }}
    >
      {lock && <LockNote lock={lock} />}
      {pending?.isElsewhere && <p className="mb-1 text-ink-600 text-xs">{t("waiting")}</p>}
      {hasBegun && !lock && (
        <div className="mb-1 -ml-2">
          <MoreStarters
            small
            surface={surface}
            suggestions={suggestions}
            busy={isBusy || !canSend}
            onAsk={onAsk}
            label={t("otherQuestions")}
          />
        </div>
      )}
      {isFull && (
        <p role="status" className="mb-1.5 text-warn-700 text-xs">
          {t("limitReached", { max: ASSISTANT_QUESTION_MAX_LENGTH })}
        </p>
      )}
      <div
        className={`rounded-card border focus-within:border-brand-600 focus-within:ring-1 focus-within:ring-brand-600 ${lock ? "border-ink-200 bg-ink-100" : "border-ink-300 bg-surface"}`}
      >
        <textarea
          ref={field}
          rows={1}
          dir="auto"
          aria-label={t("inputLabel")}
          placeholder={
            lock ? t(`lock.${lock}Placeholder`) : t(hasTranscript ? "placeholder" : "noTranscript")
          }
          maxLength={ASSISTANT_QUESTION_MAX_LENGTH}
          // What was typed can still be taken along.
          readOnly={lock !== null}
          value={text}
          onChange={({ target }) => controller.draft.set({ text: target.value })}
          onKeyDown={onKeyDown}
          className="field-sizing-content block max-h-40 min-h-11 w-full resize-none bg-transparent px-3 pt-2.5 pb-0.5 leading-[22px] outline-none placeholder:text-ink-500 placeholder:opacity-100"
        />
        <div className="flex items-center gap-2 px-[5px] pt-1 pb-[5px]">
          <AnswerLanguage {...controller} />
          {text.length >= COUNTED_FROM && (
            <span className="num text-ink-600 text-xs">
              {t("count", { count: text.length, max: ASSISTANT_QUESTION_MAX_LENGTH })}
            </span>
          )}
          <Button
            variant={text.trim() ? "draft" : "ghost"}
            className="ml-auto max-sm:min-h-touch"
            disabled={!text.trim() || !canSend}
            busy={isBusy}
          >
            <SendIcon size={16} />
            {t("send")}
          </Button>
        </div>
      </div>
      <small className="phrase mt-1.5 block text-2xs text-ink-600">{t("disclaimer")}</small>
    </form>
  );
}

function AnswerLanguage({ language, setLanguage }: Pick<AssistantController, "language" | "setLanguage">) {
  const t = useTranslations("common.assistant.answerLanguage");
  const names = useTranslations("settings.locale");
  const locale = useLocale();
  const current = t("current", { language: languageName(locale, language) });
  return (
    <PopoverMenu
      label={t("label")}
      align="left"
      triggerLook={toolButtonLook("h-8! gap-[5px]! rounded-tag! px-2! text-xs! max-sm:h-touch!")}
      trigger={
        <>
          <LanguageGlobeIcon size={16} />
          <span className="sr-only">{current}</span>
          <span aria-hidden="true" title={current} lang={language}>
            {names(language)}
          </span>
          <ChevronDownIcon size={14} />
        </>
      }
      items={appLocales.map((code) => ({
        key: code,
        label: <span lang={code}>{names(code)}</span>,
        checked: code === language,
        onSelect: () => setLanguage(code),
      }))}
      note={t("hint")}
    />
  );
}

function LockNote({ lock }: { lock: AssistantLock }) {
  const t = useTranslations("common.assistant.lock");
  return (
    <div className="mb-2">
      <Notice tone="warn">
        <b className="font-semibold">{t(`${lock}Title`)}</b>
        <p>{t(`${lock}Body`)}</p>
        {lock === "credits" && (
          <button type="button" className="mt-1 underline underline-offset-3" onClick={openQuotaSettings}>
            {t("usage")}
          </button>
        )}
      </Notice>
    </div>
  );
}
