import { clsx } from "clsx";
import type { ReactNode, Ref } from "react";
import { CountBadge } from "../display/count-badge";

export interface TabStripProps<Id extends string = string> {
  value: Id;
  onChange: (id: Id) => void;
  items: readonly { id: Id; label: ReactNode; count?: number }[];
  disabled?: boolean;
  /** Stands at the far end of the line */
  right?: ReactNode;
  /** Makes the strip a tab list of the panel; without it the tabs are plain buttons */
  aria?: { label: string; panelId: string; tabId?: (id: Id) => string };
  strip?: Ref<HTMLDivElement>;
  onScroll?: () => void;
  /** Marks the selected tab with data-active, for strips that aren't tab lists */
  marked?: boolean;
  /** On phones all tabs share the width instead of scrolling */
  fitOnPhone?: boolean;
}

export function TabStrip<Id extends string>({
  value,
  onChange,
  items,
  disabled = false,
  right,
  aria,
  strip,
  onScroll,
  marked = false,
  fitOnPhone = false,
}: TabStripProps<Id>) {
  const tabAttributes = (id: Id) =>
    aria && {
      role: "tab",
      id: aria.tabId?.(id) ?? `${aria.panelId}-tab-${id}`,
      "aria-selected": id === value,
      "aria-controls": aria.panelId,
      tabIndex: id === value ? 0 : -1,
    };
  return (
    <div
      ref={strip}
      {...(aria && { role: "tablist", "aria-label": aria.label })}
      onScroll={onScroll}
      className={clsx("ui-tabs", fitOnPhone && "max-sm:gap-2")}
    >
      {items.map(({ id, label, count }) => (
        <button
          key={id}
          type="button"
          disabled={disabled}
          onClick={() => onChange(id)}
          data-selected={id === value || undefined}
          aria-current={(!aria && id === value) || undefined}
          data-active={marked ? id === value : undefined}
          className={clsx(
            "ui-tab",
            fitOnPhone &&
              "max-sm:h-auto max-sm:min-h-touch max-sm:py-1.5 max-sm:min-w-touch max-sm:shrink max-sm:justify-center max-sm:whitespace-normal max-sm:text-center",
          )}
          {...tabAttributes(id)}
        >
          {label}
          {count !== undefined && <CountBadge count={count} className="bg-ink-200 text-ink-700" />}
        </button>
      ))}
      {right && <div className="ml-auto flex items-center gap-2">{right}</div>}
    </div>
  );
}
