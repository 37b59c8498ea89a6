import { TERM_MAX_LENGTHS } from "@rurove/api-client/resources/glossary";
import { type KeyboardEvent, useEffect, useEffectEvent } from "react";
import { flushSync } from "react-dom";
import { bringIntoView } from "../lib/bring-into-view";
import { isComposing } from "../lib/is-composing";
import { useSelected } from "../lib/store";
import { useIsHere } from "../lib/use-is-here";
import { useTranslations } from "../messages";
import { changeErrorCode } from "../service/refusal";
import { Button, ChangedElsewhere, ResponsiveCell, ResponsiveRow, TextInput } from "../ui";
import type { ListedTerm } from "./glossary-list";
import { type FolderId, scopeOf } from "./glossary-place";
import { type TermText, termTextOf } from "./glossary-text";
import { LanguageSelect } from "./language-select";
import { ScopeBadges } from "./term-row";
import type { EditedTerm } from "./use-edited-term";
import type { GlossaryEditing } from "./use-glossary";

interface EditedTermRowProps {
  listed: ListedTerm;
  saving: EditedTerm["saving"];
  glossary: GlossaryEditing;
  folderId: FolderId;
}

/** A term in the place where it stands. Enter saves it, Escape leaves it as it was. */
export function EditedTermRow({ listed, saving, glossary, folderId }: EditedTermRowProps) {
  const t = useTranslations("common.glossary");
  const { text, stored, hasChanges, isSaving, problem } = useSelected(saving, (state) => state);
  const word = text.term.trim();
  const isDuplicate = glossary.terms.some(
    ({ id, term, scope }) => id !== listed.term.id && scope === scopeOf(folderId) && term === word,
  );
  const canSave = hasChanges && word !== "" && !isDuplicate;

  const isOpen = useIsHere();
  const save = async () => {
    const before = saving.getState().text;
    if (!(await saving.save()) || !isOpen()) return;
    const { text: now, stored: saved } = saving.getState();
    // At once: no key may go into a field whose words have just been saved. Whoever has typed on isn't finished.
    if (!saved || now !== before) return;
    flushSync(() => glossary.endEdit(saving, saved.id));
    glossary.tellSaved(saved.term);
  };
  const goOn = useEffectEvent(() => {
    if (saving.getState().isSaving) void save();
  });
  // It was left in the middle of that, and is open again.
  useEffect(() => goOn(), []);
  const cancel = () => {
    if (isSaving) return;
    saving.discard();
    glossary.endEdit(saving, listed.term.id);
  };
  const leaveDeleted = () => {
    cancel();
    glossary.reload();
  };
  const onKeyDown = (event: KeyboardEvent) => {
    const { key, target, nativeEvent } = event;
    // An input method ends its word with the same keys.
    if (isComposing(nativeEvent)) return;
    if (key === "Escape") {
      event.stopPropagation();
      cancel();
    } else if (key === "Enter" && target instanceof HTMLInputElement) {
      event.preventDefault();
      if (canSave) void save();
    }
  };

  const field = (key: keyof typeof TERM_MAX_LENGTHS, label: string) => ({
    controlSize: "sm" as const,
    className: "w-full max-sm:h-touch",
    "aria-label": label,
    maxLength: TERM_MAX_LENGTHS[key],
    value: text[key],
    onChange: ({ target }: { target: HTMLInputElement }) =>
      saving.type((now) => ({ ...now, [key]: target.value })),
  });
  const wrong = word === "" ? t("termRequired") : isDuplicate ? t("duplicate", { term: word }) : null;
  return (
    <ResponsiveRow
      data-entry={listed.term.id}
      onKeyDown={onKeyDown}
      className="bg-brand-soft! shadow-[inset_3px_0_0_var(--color-brand-600)] *:align-top"
    >
      <ResponsiveCell kind="primary">
        <TextInput {...field("term", t("fieldTerm"))} required aria-invalid={wrong !== null} />
        {wrong && (
          <p role="alert" className="phrase mt-1 text-danger-600 text-xs">
            {wrong}
          </p>
        )}
      </ResponsiveCell>
      <ResponsiveCell wide label={t("columnReading")} data-entry={`${listed.term.id} reading`}>
        <TextInput {...field("reading", t("fieldReading"))} />
      </ResponsiveCell>
      <ResponsiveCell wide label={t("columnTranslation")}>
        <span className="flex gap-1.5">
          <TextInput {...field("translation", t("fieldTranslation"))} placeholder={t("fieldTranslation")} />
          <LanguageSelect
            className="w-28"
            value={text.language}
            onChange={(language) => saving.type((now) => ({ ...now, language }))}
          />
        </span>
        <span className="mt-1.5 block">
          <TextInput {...field("description", t("fieldDescription"))} placeholder={t("fieldDescription")} />
        </span>
        {problem?.kind === "failed" && (
          <p ref={bringIntoView} role="alert" className="phrase mt-1 text-danger-600 text-xs">
            {t("saveFailed", { code: changeErrorCode(problem.error) })}
          </p>
        )}
        {problem?.kind === "conflict" && (
          <ChangedElsewhere
            theirs={stored && wordsOf(termTextOf(stored))}
            onKeepMine={() => {
              saving.settle(saving.getState().text);
              void save();
            }}
            onTakeTheirs={stored ? saving.discard : leaveDeleted}
          />
        )}
      </ResponsiveCell>
      <ResponsiveCell wide label={t("columnScope")}>
        <ScopeBadges source={listed.term.source} isOverridden={false} />
      </ResponsiveCell>
      <ResponsiveCell kind="actions">
        <span className="flex justify-end gap-1.5 md:flex-col md:items-stretch">
          <Button
            type="button"
            variant="primary"
            className="max-md:order-last"
            busy={isSaving}
            disabled={!canSave && !isSaving}
            onClick={() => void save()}
          >
            {t("update")}
          </Button>
          <Button type="button" variant="ghost" disabled={isSaving} onClick={cancel}>
            {t("cancel")}
          </Button>
        </span>
      </ResponsiveCell>
    </ResponsiveRow>
  );
}

const wordsOf = ({ term, reading, translation, description }: TermText): string =>
  [term, reading, translation, description].filter(Boolean).join("\n");
