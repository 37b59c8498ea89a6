import type { ExternalActionItem } from "@rurove/api-client/resources/external-actions";
import type { ReactNode } from "react";
import { useTranslations } from "../../messages";
import { PickAllBar, PickList } from "./pick-list";
import { PickableItemRow } from "./pickable-item-row";
import type { Picks } from "./use-picks";

interface PickItemsProps {
  /** Whose words it speaks */
  texts: "csvModal" | "copyModal" | "myListModal";
  items: readonly ExternalActionItem[];
  picks: Picks<ExternalActionItem>;
  disabled?: boolean;
  /** What the member came with is seen at once. */
  beginsAt: string | undefined;
  helpAnchor?: string;
  /** Those that are where they would go already */
  saved?: ReadonlySet<string>;
  /** What else is to be known of an item before it is picked */
  tagsOf?: (item: ExternalActionItem) => ReactNode;
}

/** The items of the minutes, to be chosen one by one or all at once. */
export function PickItems({ texts, helpAnchor, saved, tagsOf, disabled = false, ...list }: PickItemsProps) {
  const t = useTranslations(`connectors.sendTo.${texts}`);
  const { picks } = list;
  return (
    <>
      <PickAllBar label={t("selectEverything")} helpAnchor={helpAnchor} disabled={disabled} {...list} />
      <PickList disabled={disabled} {...list}>
        {(item) => (
          <PickableItemRow
            key={item.id}
            item={item}
            saved={saved?.has(item.id) ?? false}
            isPicked={picks.isPicked(item)}
            pickLabel={t("pickRow", { title: item.title })}
            disabled={disabled || !picks.canPick(item)}
            tags={tagsOf?.(item)}
            onPick={(isPicked) => picks.pick([item], isPicked)}
          />
        )}
      </PickList>
    </>
  );
}
