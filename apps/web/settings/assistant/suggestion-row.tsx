import type { ASSISTANT_PRESETS } from "@rurove/api-client/resources/assistant";
import type { SuggestionSlot } from "@rurove/api-client/resources/assistant-suggestions";
import { useEffect, useId, useRef } from "react";
import { ChevronDownIcon, ChevronUpIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Badge, Button, IconButton, Switch } from "../../ui";
import type { OwnSuggestion } from "./begin-suggestion";

type Preset = (typeof ASSISTANT_PRESETS)[keyof typeof ASSISTANT_PRESETS][number];

interface SuggestionRowProps {
  slot: SuggestionSlot;
  /** Null for what everybody is offered */
  own: OwnSuggestion | null;
  isFirst: boolean;
  isLast: boolean;
  canPin: boolean;
  /** Explains why it can't be switched on */
  pinnedFullId: string;
  onMove: (step: -1 | 1) => void;
  onPin: (pinned: boolean) => void;
  onEdit: (own: OwnSuggestion) => void;
  onDelete: (own: OwnSuggestion) => void;
}

export function SuggestionRow({
  slot,
  own,
  isFirst,
  isLast,
  canPin,
  pinnedFullId,
  ...on
}: SuggestionRowProps) {
  const t = useTranslations("settings.assistant");
  const presets = useTranslations("common.assistant.presets");
  const id = useId();
  const name = slot.kind === "preset" ? presets(slot.id as Preset) : (own?.label ?? "");
  const { row, move } = useMoving(on.onMove);
  const isLocked = !slot.pinned && !canPin;
  return (
    <li
      ref={row}
      className="flex min-h-14 flex-wrap items-center gap-x-2 gap-y-1 border-ink-200 border-t px-2.5 py-1.5 first:border-t-0 sm:pr-4"
    >
      <span className="flex">
        <IconButton
          label={t("moveUp", { name })}
          size="sm"
          className="max-sm:size-touch"
          disabled={isFirst}
          data-move="-1"
          onClick={() => move(-1)}
        >
          <ChevronUpIcon size={16} />
        </IconButton>
        <IconButton
          label={t("moveDown", { name })}
          size="sm"
          className="max-sm:size-touch"
          disabled={isLast}
          data-move="1"
          onClick={() => move(1)}
        >
          <ChevronDownIcon size={16} />
        </IconButton>
      </span>
      <div className="min-w-0 flex-1 basis-48">
        <p id={id} className="flex flex-wrap items-center gap-x-2 font-medium">
          <span className="wrap-anywhere">{name}</span>
          {own && <Badge tone="brand">{t("mine")}</Badge>}
        </p>
        {own && (
          <p className="truncate text-ink-600 text-xs" title={own.question}>
            {own.question}
          </p>
        )}
      </div>
      <span className="ml-auto flex items-center gap-1">
        {own && (
          <>
            <Button
              type="button"
              variant="ghost"
              size="sm"
              className="max-sm:min-h-touch"
              aria-label={t("edit", { name })}
              onClick={() => on.onEdit(own)}
            >
              {t("editShort")}
            </Button>
            <Button
              type="button"
              variant="ghost"
              size="sm"
              className="max-sm:min-h-touch"
              aria-label={t("delete", { name })}
              onClick={() => on.onDelete(own)}
            >
              {t("deleteShort")}
            </Button>
          </>
        )}
        <span id={`${id}-pinned`} className="mr-1.5 ml-2 text-ink-600 text-xs">
          {t("pinned")}
        </span>
        <Switch
          aria-labelledby={`${id}-pinned ${id}`}
          aria-describedby={isLocked ? pinnedFullId : undefined}
          checked={slot.pinned}
          disabled={isLocked}
          onChange={on.onPin}
        />
      </span>
    </li>
  );
}

/** The focus goes along with the row; at the end of the list it changes to the button that still leads somewhere. */
function useMoving(onMove: (step: -1 | 1) => void) {
  const row = useRef<HTMLLIElement>(null);
  const moved = useRef<-1 | 1 | null>(null);
  useEffect(() => {
    const button = (step: number) =>
      row.current?.querySelector<HTMLElement>(`[data-move="${step}"]:not(:disabled)`);
    if (moved.current) (button(moved.current) ?? button(-moved.current))?.focus();
    moved.current = null;
  });
  const move = (step: -1 | 1) => {
    moved.current = step;
    onMove(step);
  };
  return { row, move };
}
