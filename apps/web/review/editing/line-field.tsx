import { type KeyboardEvent, useRef } from "react";
import { flushSync } from "react-dom";
import { useTranslations } from "../../messages";
import { type BodyLine, type BodySection, changeLine } from "../minutes/minutes-body";
import { WordsField } from "../minutes/words-field";

interface LineFieldProps {
  lines: readonly BodyLine[];
  line: BodyLine;
  section: BodySection | null;
  onLines: (lines: readonly BodyLine[]) => void;
}

/** The words of one line. Enter begins another line, Backspace in an empty one takes it away. */
export function LineField({ lines, line, section, onLines }: LineFieldProps) {
  const t = useTranslations("common.review");
  const field = useRef<HTMLTextAreaElement>(null);
  const isFact = section?.meaning === "information";
  const place = lines.indexOf(line);

  const setAndFocus = (next: readonly BodyLine[], focused: BodyLine | undefined, atEnd: boolean) => {
    const text = field.current?.closest("[data-edited-text]");
    // At once: what is typed next belongs into the other line.
    flushSync(() => onLines(next));
    const other = text?.querySelector<HTMLTextAreaElement>(`[data-line="${focused?.key}"]`);
    const caret = atEnd ? (other?.value.length ?? 0) : 0;
    other?.focus();
    other?.setSelectionRange(caret, caret);
  };
  const onChange = (text: string) => {
    const next = changeLine(lines, line.key, isFact ? text.replace(/\s*\n\s*/g, " ") : text);
    const added = next.length - lines.length;
    if (added > 0) setAndFocus(next, next[place + added], false);
    else onLines(next);
  };
  const onKeyDown = (event: KeyboardEvent) => {
    const before = lines[place - 1];
    const hasWords = before?.kind === "bullet" || before?.kind === "paragraph";
    if (event.key !== "Backspace" || line.text !== "" || isFact || !hasWords) return;
    event.preventDefault();
    setAndFocus(lines.toSpliced(place, 1), before, true);
  };
  const n = (section?.lines ?? lines).filter(({ kind }) => kind !== "blank").indexOf(line) + 1;
  return (
    <WordsField
      ref={field}
      data-line={line.key}
      label={t("documentParagraph", { section: section?.title ?? t("documentBody"), n })}
      value={line.text}
      onChange={onChange}
      onKeyDown={onKeyDown}
    />
  );
}
