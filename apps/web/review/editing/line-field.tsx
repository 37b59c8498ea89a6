import { type KeyboardEvent, useRef } from "react";
import { flushSync } from "react-dom";
import { type BodyLine, changeLine, labelOf } from "../../document/minutes-body";
import type { LinePlace } from "../../document/minutes-document-view";
import { WordsField } from "../../document/words-field";
import { isComposing } from "../../lib/is-composing";
import { useTranslations } from "../../messages";

/** The text that a line belongs to, as it is when somebody asks. */
export type EditedLines = {
  read: () => readonly BodyLine[];
  write: (lines: readonly BodyLine[]) => void;
};

interface LineFieldProps {
  text: EditedLines;
  line: BodyLine;
  place: LinePlace;
}

/**
 * The words of one line. Enter begins another line, Backspace at its start puts it back to the one before. So does Undo,
 * as long as nothing was typed there: the browser only knows what becomes of letters.
 */
export function LineField({ text, line, place: { section, isFact, n } }: LineFieldProps) {
  const t = useTranslations("common.review");
  const field = useRef<HTMLTextAreaElement>(null);

  const placeIn = (lines: readonly BodyLine[]) => lines.findIndex(({ key }) => key === line.key);
  const setAndFocus = (next: readonly BodyLine[], focused: BodyLine | undefined, caret: number) => {
    const area = field.current?.closest("[data-edited-text]");
    // At once: what is typed next belongs into the other line.
    flushSync(() => text.write(next));
    const other = area?.querySelector<HTMLTextAreaElement>(`[data-line="${focused?.key}"]`);
    other?.focus();
    other?.setSelectionRange(caret, caret);
    return other;
  };
  const onChange = (words: string) => {
    delete field.current?.dataset.begun;
    const lines = text.read();
    const next = changeLine(lines, line.key, isFact ? words.replace(/\s*\n\s*/g, " ") : words);
    const added = next.length - lines.length;
    if (added === 0) return text.write(next);
    const last = next[placeIn(lines) + added];
    // What was pasted may end in the midst of a line.
    const behind = words.length - (field.current?.selectionEnd ?? 0);
    const other = setAndFocus(next, last, (last?.text.length ?? 0) - behind);
    if (other && words.replace("\n", "") === line.text) other.dataset.begun = "";
  };
  const onKeyDown = (event: KeyboardEvent) => {
    if (isComposing(event.nativeEvent)) return;
    // A fact has one line.
    if (isFact && event.key === "Enter") event.preventDefault();
    const isUndo = (event.ctrlKey || event.metaKey) && !event.shiftKey && event.key.toLowerCase() === "z";
    const isBackspace = event.key === "Backspace" && field.current?.selectionEnd === 0;
    const lines = text.read();
    const place = placeIn(lines);
    const before = lines[place - 1];
    const hasWords = before?.kind === "bullet" || before?.kind === "paragraph";
    const takesBack = isBackspace || (isUndo && field.current?.dataset.begun === "");
    if (!takesBack || isFact || !hasWords) return;
    const after = line.text === "" ? "" : line.after;
    // One of them would lose what it was written from.
    if (before.after && after) return;
    event.preventDefault();
    const joined = { ...before, text: before.text + line.text, after: before.after || after };
    setAndFocus(lines.toSpliced(place - 1, 2, joined), before, before.text.length);
  };
  return (
    <WordsField
      ref={field}
      data-line={line.key}
      label={
        (isFact && labelOf(line)) || t("documentParagraph", { section: section ?? t("documentBody"), n })
      }
      value={line.text}
      onChange={onChange}
      onKeyDown={onKeyDown}
    />
  );
}
