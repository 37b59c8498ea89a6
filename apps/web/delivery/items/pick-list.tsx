import type { ItemType } from "@rurove/desktop-contract/paths";
import { type ReactNode, useEffect, useId, useRef } from "react";
import { useTranslations } from "../../messages";
import { ItemTypeSection, TriStateCheckbox } from "../../ui";
import { groupByType } from "./group-by-type";
import type { Picks } from "./use-picks";

interface PickListProps<Item extends { id: string; type: ItemType }> {
  items: readonly Item[];
  picks: Omit<Picks<Item>, "picked" | "clear">;
  disabled?: boolean;
  /** What the member came with is seen at once, however long the list is. */
  beginsAt?: string | undefined;
  /** One row */
  children: (item: Item) => ReactNode;
}

/** Items to choose from, in a section for each type with a box for all of it. */
export function PickList<Item extends { id: string; type: ItemType }>({
  items,
  picks,
  disabled = false,
  beginsAt,
  children,
}: PickListProps<Item>) {
  const t = useTranslations("connectors.execution");
  const typeName = useTranslations("common.items.type");
  const list = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (beginsAt)
      list.current?.querySelector(`[data-pick="${beginsAt}"]`)?.scrollIntoView({ block: "center" });
  }, [beginsAt]);
  return (
    <div ref={list} className="flex flex-col gap-3">
      {groupByType(items).map(({ type, items: own }) => {
        const hasPickable = own.some(picks.canPick);
        return (
          <ItemTypeSection
            key={type}
            type={type}
            label={typeName(type)}
            count={own.length}
            compact
            leading={
              hasPickable ? (
                <PickAll
                  label={t("selectAll", { type: typeName(type) })}
                  items={own}
                  picks={picks}
                  disabled={disabled}
                  className="-my-2 mr-1 max-sm:-my-2.5 max-sm:-mr-6"
                />
              ) : (
                <span className="mr-1 w-4" />
              )
            }
            meta={hasPickable && <PickedCount items={own} picks={picks} className="text-xs" />}
          >
            {own.map(children)}
          </ItemTypeSection>
        );
      })}
    </div>
  );
}

interface PickAllBarProps<Item extends { id: string; type: ItemType }>
  extends Omit<PickListProps<Item>, "children"> {
  label: string;
  helpAnchor?: string;
}

/** Above the sections: everything at once, and how much is chosen. */
export function PickAllBar<Item extends { id: string; type: ItemType }>({
  label,
  helpAnchor,
  ...list
}: PickAllBarProps<Item>) {
  const labelId = useId();
  return (
    <div data-help-anchor={helpAnchor} className="my-2 flex min-h-9 flex-wrap items-center gap-x-3 px-4.25">
      <PickAll label={label} className="max-sm:-mr-7" {...list} />
      <span id={labelId} aria-hidden="true">
        {label}
      </span>
      <PickedCount {...list} className="text-ink-600" />
    </div>
  );
}

function PickAll<Item extends { id: string; type: ItemType }>({
  items,
  picks,
  label,
  disabled,
  className,
}: PickAllBarProps<Item> & { className?: string }) {
  const pickable = items.filter(picks.canPick);
  const picked = pickable.filter(picks.isPicked).length;
  const isAll = pickable.length > 0 && picked === pickable.length;
  return (
    <TriStateCheckbox
      label={label}
      checked={isAll}
      mixed={picked > 0 && !isAll}
      disabled={disabled || pickable.length === 0}
      onChange={(isPicked) => picks.pick(pickable, isPicked)}
      className={className}
    />
  );
}

function PickedCount<Item extends { id: string; type: ItemType }>({
  items,
  picks,
  className,
}: Pick<PickListProps<Item>, "items" | "picks"> & { className?: string }) {
  const t = useTranslations("connectors.execution");
  const selected = items.filter(picks.isPicked).length;
  const total = items.filter(picks.canPick).length;
  return <span className={`num ${className}`}>{t("selectedCount", { selected, total })}</span>;
}
