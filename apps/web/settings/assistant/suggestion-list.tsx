import {
  ASSISTANT_PRESETS,
  ASSISTANT_SURFACES,
  type AssistantSurface,
} from "@rurove/api-client/resources/assistant";
import type {
  AssistantSuggestions,
  SuggestionSlot,
} from "@rurove/api-client/resources/assistant-suggestions";
import { useEffect, useId, useRef, useState } from "react";
import { CheckIcon, PlusIcon } from "../../icons";
import { useSelected } from "../../lib/store";
import { useIsHere } from "../../lib/use-is-here";
import { useTranslations } from "../../messages";
import { Button, TabBar } from "../../ui";
import type { OwnSuggestion } from "./begin-suggestion";
import { createSuggestionOrder } from "./create-suggestion-order";
import { DeleteSuggestionDialog } from "./delete-suggestion-dialog";
import { SuggestionRow } from "./suggestion-row";

const PRESETS = new Set<string>(Object.values(ASSISTANT_PRESETS).flat());

interface SuggestionListProps {
  all: AssistantSuggestions;
  surface: AssistantSurface;
  onSurface: (surface: AssistantSurface) => void;
  onEdit: (suggestion: OwnSuggestion) => void;
  /** What was shown before, if it was a form */
  ended: "form" | "gone" | null;
}

export function SuggestionList({ all, surface, onSurface, onEdit, ended }: SuggestionListProps) {
  const t = useTranslations("settings.assistant");
  const assistant = useTranslations("common.assistant");
  const { custom, limits } = all;
  const isHere = useIsHere();
  const [order] = useState(() => createSuggestionOrder(isHere));
  const { wanted, status } = useSelected(order, (state) => state);
  const [deleted, askToDelete] = useState<OwnSuggestion | null>(null);
  const addButton = useRef<HTMLButtonElement>(null);
  const panelId = useId();
  const pinnedFullId = useId();

  useEffect(() => {
    if (ended) addButton.current?.focus();
  }, [ended]);

  // The service may know more of them than this application.
  const slots = (wanted[surface] ?? all.layout[surface]).filter(
    ({ kind, id }) => kind === "custom" || PRESETS.has(id),
  );
  const pinnedCount = slots.filter(({ pinned }) => pinned).length;
  const isFull = custom.length >= limits.custom_max;
  const arrange = (items: SuggestionSlot[]) => void order.arrange(surface, items);

  return (
    <>
      <TabBar
        value={surface}
        onChange={onSurface}
        items={ASSISTANT_SURFACES.map((id) => ({ id, label: t(`surface.${id}`) }))}
        aria={{ label: t("surfaceTabs"), panelId }}
      />
      <div id={panelId} role="tabpanel" aria-labelledby={`${panelId}-tab-${surface}`}>
        <div className="my-3 flex flex-wrap items-center gap-x-4 gap-y-2">
          <p className="num">{t("pinnedCount", { count: pinnedCount, max: limits.pinned_max })}</p>
          <p role="status" className="flex flex-1 items-center gap-1">
            {status === "saved" && (
              <span className="flex items-center gap-1 text-ok-600">
                <CheckIcon size={16} />
                {t("saved")}
              </span>
            )}
            {status === "saveFailed" && <span className="text-danger-600">{t("saveFailed")}</span>}
            {status === "idle" && ended === "gone" && assistant("suggestionGone")}
          </p>
          <Button
            ref={addButton}
            type="button"
            disabled={isFull}
            onClick={() => onEdit({ id: null, label: "", question: "" })}
          >
            <PlusIcon size={16} />
            {t("add")}
          </Button>
        </div>
        {isFull && <Note>{t("customFull", { max: limits.custom_max })}</Note>}
        <ul className="mb-3 rounded-card border border-ink-200">
          {slots.map((slot, place) => (
            <SuggestionRow
              key={slot.id}
              slot={slot}
              own={slot.kind === "custom" ? (custom.find(({ id }) => id === slot.id) ?? null) : null}
              isFirst={place === 0}
              isLast={place === slots.length - 1}
              canPin={pinnedCount < limits.pinned_max}
              pinnedFullId={pinnedFullId}
              onMove={(step) => arrange(slots.toSpliced(place, 1).toSpliced(place + step, 0, slot))}
              onPin={(pinned) => arrange(slots.with(place, { ...slot, pinned }))}
              onEdit={onEdit}
              onDelete={askToDelete}
            />
          ))}
        </ul>
        <Note id={pinnedFullId}>{t("pinnedFull", { max: limits.pinned_max })}</Note>
        <Note>{t("note")}</Note>
      </div>
      {deleted && <DeleteSuggestionDialog suggestion={deleted} onClose={() => askToDelete(null)} />}
    </>
  );
}

const Note = ({ id, children }: { id?: string; children: string }) => (
  <p id={id} className="phrase mb-1 max-w-[42rem] text-ink-600 text-xs">
    {children}
  </p>
);
