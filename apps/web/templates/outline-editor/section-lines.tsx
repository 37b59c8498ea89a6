import { type KeyboardEvent, useRef, useState } from "react";
import { isComposing } from "../../lib/is-composing";
import { useTranslations } from "../../messages";
import { firstControl, useNextFocus } from "../../ui";
import { AddButton } from "../editor-parts/editor-card";
import { RemovedEntry } from "../editor-parts/removed-entry";
import { addOutlineLine, updateOutlineLine } from "../format/edit-outline";
import type { OutlineLine, OutlineSection, TemplateOutline } from "../format/template-outline";
import { instructionEntry, LineRow } from "./line-row";
import type { ChangeOutline } from "./template-outline-editor";

interface SectionLinesProps {
  outline: TemplateOutline;
  section: OutlineSection;
  change: ChangeOutline;
}

const isWritten = ({ kind, raw, label, lead, hint }: OutlineLine): boolean =>
  (kind === "literal" ? raw : label + lead + hint).trim() !== "";

/** The lines of a section of the member's own. Enter goes from field to field, and adds a line at the end. */
export function SectionLines({ outline, section, change }: SectionLinesProps) {
  const t = useTranslations("settings.templateOutline");
  /** Only one instruction is open at a time, and then it has the focus. */
  const [openLine, setOpenLine] = useState<string | null>(null);
  const list = useRef<HTMLUListElement>(null);
  const focusNext = useNextFocus(list);
  const lines = section.lines.filter(({ kind }) => kind !== "blank");

  const update = (line: OutlineLine, changes: Partial<OutlineLine>, focus?: string) =>
    change(updateOutlineLine(outline, section.id, line.id, changes), focus);
  const add = (literal: boolean) => {
    const next = addOutlineLine(outline, section.id, literal);
    const added = next.sections
      .find(({ id }) => id === section.id)
      ?.lines.find((line) => !section.lines.includes(line));
    change(next, added?.id);
  };
  const open = (line: OutlineLine, isOpen: boolean) => {
    setOpenLine(isOpen ? line.id : null);
    focusNext(instructionEntry(line));
  };

  const goOn = (event: KeyboardEvent<HTMLElement>, line: OutlineLine) => {
    const { key, shiftKey, target, currentTarget: row, nativeEvent } = event;
    const isField = target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement;
    // An input method sends its own Enter, to some browsers only as this key code.
    if (key !== "Enter" || shiftKey || isComposing(nativeEvent) || !isField) return;
    event.preventDefault();
    const fields = [...row.querySelectorAll<HTMLElement>("input, textarea")];
    const following = row.parentElement?.querySelectorAll(`[data-entry="${line.id}"] ~ [data-line]`)[0];
    const next = fields[fields.indexOf(target) + 1] ?? (following && firstControl(following));
    if (next) next.focus();
    else if (isWritten(line)) add(false);
  };

  return (
    <>
      {lines.length > 0 && (
        <ul ref={list} className="flex flex-col gap-2">
          {lines.map((line) =>
            line.deleted ? (
              <li key={line.id}>
                <RemovedEntry entry={line.id} onUndo={() => update(line, { deleted: false }, line.id)} />
              </li>
            ) : (
              <LineRow
                key={line.id}
                line={line}
                isOpen={line.id === openLine}
                onOpen={(isOpen) => open(line, isOpen)}
                onChange={(changes) => update(line, changes)}
                onRemove={() => {
                  if (line.id === openLine) setOpenLine(null);
                  update(line, { deleted: true }, line.id);
                }}
                onKeyDown={(event) => goOn(event, line)}
              />
            ),
          )}
        </ul>
      )}
      <div className="flex flex-wrap gap-x-2">
        <AddButton label={t("addLine")} onAdd={() => add(false)} />
        <AddButton label={t("addLiteral")} onAdd={() => add(true)} />
      </div>
    </>
  );
}
