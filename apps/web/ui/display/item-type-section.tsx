import type { ItemType } from "@rurove/desktop-contract/paths";
import { type ReactNode, useId } from "react";
import {
  CheckIcon,
  DocumentIcon,
  HelpIcon,
  type IconProps,
  ListIcon,
  ReplyIcon,
  WarningIcon,
} from "../../icons";

/** The header icon of each type; its colours stand in item-type-section.css. */
export const ITEM_TYPE_ICONS = {
  decision: CheckIcon,
  task: ListIcon,
  requirement: DocumentIcon,
  change_request: ReplyIcon,
  open_question: HelpIcon,
  risk: WarningIcon,
  other: DocumentIcon,
} satisfies Record<ItemType, (props: IconProps) => ReactNode>;

interface ItemTypeSectionProps {
  type: ItemType;
  label: string;
  count: number;
  /** The items, parted by lines */
  children: ReactNode;
  leading?: ReactNode;
  meta?: ReactNode;
  /** Stands in place of the count */
  trailing?: ReactNode;
  compact?: boolean;
}

export function ItemTypeSection({
  type,
  label,
  count,
  children,
  leading,
  meta,
  trailing,
  compact = false,
}: ItemTypeSectionProps) {
  const headingId = useId();
  const TypeIcon = ITEM_TYPE_ICONS[type];
  return (
    <section aria-labelledby={headingId} data-type={type} className="ui-items">
      <header className={compact ? "py-2" : "py-3"}>
        {leading}
        <TypeIcon size={20} />
        <h3 id={headingId} className={meta ? "whitespace-nowrap" : undefined}>
          {label}
        </h3>
        {meta && <div className="flex min-w-0 flex-wrap items-center gap-x-2">{meta}</div>}
        <div className="num ml-auto">{trailing ?? count}</div>
      </header>
      <div className="divide-y divide-ink-200">{children}</div>
    </section>
  );
}
