import type { KeyboardEvent } from "react";
import { PlusIcon, TrashIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Badge, Button, FormField, IconButton, TextArea, TextInput } from "../../ui";
import { TOUCH } from "../editor-parts/editor-card";
import { typedInto } from "../editor-parts/typed-into";
import type { OutlineLine } from "../format/template-outline";
import { typedInstruction, typedLabel, typedLiteral } from "../format/typed-words";

interface LineRowProps {
  line: OutlineLine;
  /** Whether its instruction can be typed into */
  isOpen: boolean;
  onOpen: (isOpen: boolean) => void;
  onChange: (changes: Partial<Pick<OutlineLine, "raw" | "label" | "lead" | "hint">>) => void;
  onRemove: () => void;
  onKeyDown: (event: KeyboardEvent<HTMLElement>) => void;
}

export const instructionEntry = ({ id }: OutlineLine): string => `${id}-instruction`;

/** A line that stands in all minutes as it is, or one that the AI writes. */
export function LineRow({ line, isOpen, onOpen, onChange, onRemove, onKeyDown }: LineRowProps) {
  const t = useTranslations("settings.templateOutline");
  const { id, kind, raw, label } = line;
  // The end of a line in texts from Windows
  const lineEnd = raw.endsWith("\r") ? "\r" : "";
  return (
    <li data-entry={id} data-line="" onKeyDown={onKeyDown} className="flex flex-col gap-1">
      <div className="flex items-center gap-1.5">
        <span aria-hidden="true" className="w-3 flex-none text-center text-ink-500">
          ・
        </span>
        {kind === "pair" ? (
          <span className="min-w-0 flex-1">
            <Badge>{t("pairChip")}</Badge>
          </span>
        ) : (
          <TextInput
            controlSize="sm"
            className="min-w-0 flex-1 max-sm:h-touch"
            aria-label={t(kind === "literal" ? "literal" : "label")}
            placeholder={t(kind === "literal" ? "literalPlaceholder" : "labelPlaceholder")}
            value={kind === "literal" ? raw.slice(0, raw.length - lineEnd.length) : label}
            {...(kind === "literal"
              ? typedInto(typedLiteral, (text) => onChange({ raw: text + lineEnd }))
              : typedInto(typedLabel, (text) => onChange({ label: text })))}
          />
        )}
        {kind === "literal" && <Badge>{t("literal")}</Badge>}
        <IconButton label={t("removeLine")} className={TOUCH} onClick={onRemove}>
          <TrashIcon />
        </IconButton>
      </div>
      {kind === "literal" ? (
        <p className="phrase pl-7 text-ink-600 text-xs">{t("literalHelp")}</p>
      ) : (
        <div data-entry={instructionEntry(line)} className="pl-5">
          {isOpen ? (
            <InstructionFields line={line} onChange={onChange} onDone={() => onOpen(false)} />
          ) : (
            <InstructionButton line={line} onOpen={() => onOpen(true)} />
          )}
        </div>
      )}
    </li>
  );
}

function InstructionButton({ line, onOpen }: { line: OutlineLine; onOpen: () => void }) {
  const t = useTranslations("settings.templateOutline");
  const told = [line.lead, line.hint].filter((part) => part.trim() !== "").join(" ／ ");
  return (
    <button
      type="button"
      aria-expanded={false}
      title={told || undefined}
      onClick={onOpen}
      className="flex max-w-full items-center gap-1 rounded-tag px-2 py-1 text-ink-600 text-xs hover:bg-ink-100 max-sm:min-h-touch"
    >
      {!told && <PlusIcon size={14} />}
      <span className="truncate">{told ? `${t("hintShort")} ${told}` : t("hintAdd")}</span>
    </button>
  );
}

interface InstructionFieldsProps extends Pick<LineRowProps, "line" | "onChange"> {
  onDone: () => void;
}

function InstructionFields({ line, onChange, onDone }: InstructionFieldsProps) {
  const t = useTranslations("settings.templateOutline");
  const isPair = line.kind === "pair";
  return (
    <div className="mt-1 flex flex-col items-stretch gap-1.5 border-ink-200 border-l-2 pl-3">
      {isPair && (
        <FormField label={t("lead")} small>
          <TextArea
            rows={2}
            value={line.lead}
            {...typedInto(typedInstruction, (lead) => onChange({ lead }))}
          />
        </FormField>
      )}
      <FormField
        label={t(isPair ? "hintAfter" : "hint")}
        small
        hint={
          <>
            {t("hintHelp")}
            <br />
            {t("hintExample")}
          </>
        }
      >
        <TextArea rows={2} value={line.hint} {...typedInto(typedInstruction, (hint) => onChange({ hint }))} />
      </FormField>
      <Button type="button" size="sm" className="self-start max-sm:min-h-touch" onClick={onDone}>
        {t("hintDone")}
      </Button>
    </div>
  );
}
