import { type GlossaryTerm, TERM_MAX_LENGTHS } from "@rurove/api-client/resources/glossary";
import { type FormEvent, useRef } from "react";
import { useTranslations } from "../messages";
import { Button, FormField, TextInput } from "../ui";
import { type FolderId, scopeOf } from "./glossary-place";
import { LanguageSelect } from "./language-select";
import type { GlossaryEditing } from "./use-glossary";

interface AddTermFormProps {
  glossary: GlossaryEditing;
  folderId: FolderId;
  onEditExisting: (term: GlossaryTerm) => void;
}

/** Enter adds the term, and the next one can be typed at once. */
export function AddTermForm({ glossary, folderId, onEditExisting }: AddTermFormProps) {
  const t = useTranslations("common.glossary");
  const { form, formError, type, terms, waiting } = glossary;
  const firstField = useRef<HTMLInputElement>(null);
  const word = form.term.trim();
  const existing = terms.find(({ term, scope }) => scope === scopeOf(folderId) && term === word);
  const isWaiting = waiting.some(({ term }) => term.term === word);
  const canAdd = word !== "" && !existing && !isWaiting && glossary.isLoaded;

  const submit = (event: FormEvent) => {
    event.preventDefault();
    if (canAdd || word === "") glossary.add();
    firstField.current?.focus();
  };
  const field = (key: keyof typeof TERM_MAX_LENGTHS) => ({
    controlSize: "sm" as const,
    className: "max-sm:h-touch",
    maxLength: TERM_MAX_LENGTHS[key],
    value: form[key],
    onChange: ({ target }: { target: HTMLInputElement }) => type({ [key]: target.value }),
  });
  return (
    <form
      onSubmit={submit}
      className="grid items-start gap-x-3 gap-y-3 border-ink-200 border-b pb-4 @min-[34rem]:grid-cols-2 @min-[60rem]:grid-cols-[12fr_8fr_14fr_18fr] max-sm:border-b-0 max-sm:pb-0"
    >
      <div>
        <FormField label={t("fieldTerm")} hint={t("termHint")} error={formError}>
          <TextInput ref={firstField} required aria-required {...field("term")} />
        </FormField>
        {(existing || isWaiting) && (
          <p role="status" className="phrase mt-1 flex flex-wrap items-center gap-2 text-warn-700 text-xs">
            {t("duplicate", { term: word })}
            {existing && (
              <Button
                type="button"
                size="sm"
                className="max-sm:min-h-touch"
                onClick={() => onEditExisting(existing)}
              >
                {t("editExisting")}
              </Button>
            )}
          </p>
        )}
      </div>
      <FormField label={t("fieldReading")} hint={t("readingHint")}>
        <TextInput {...field("reading")} />
      </FormField>
      <div className="relative">
        <FormField label={t("fieldTranslation")} hint={t("translationHint")}>
          <span className="flex pr-29.5">
            <TextInput {...field("translation")} />
          </span>
        </FormField>
        <LanguageSelect
          className="absolute top-[26px] right-0 w-28"
          value={form.language}
          onChange={(language) => type({ language })}
        />
      </div>
      <div className="flex items-start gap-2 max-sm:contents">
        <div className="min-w-0 flex-1">
          <FormField label={t("fieldDescription")} hint={t("descriptionHint")}>
            <TextInput {...field("description")} />
          </FormField>
        </div>
        <div className="max-sm:-mx-4 max-sm:sticky max-sm:bottom-0 max-sm:z-10 max-sm:border-ink-200 max-sm:border-y max-sm:bg-surface max-sm:px-4 max-sm:pt-2.5 max-sm:pb-7 sm:mt-[26px]">
          <Button variant="primary" size="lg" className="max-sm:min-h-touch max-sm:w-full" disabled={!canAdd}>
            {t("save")}
          </Button>
        </div>
      </div>
    </form>
  );
}
