import { clsx } from "clsx";
import type { KeyboardEvent, ReactNode, Ref } from "react";
import { CountBadge } from "../display/count-badge";

export interface TabStripProps<Id extends string = string> {
  value: Id;
  onChange: (id: Id) => void;
  /** One that is `absent` keeps its place: nobody knows yet whether it comes, or it is for others. */
  items: readonly { id: Id; label: ReactNode; count?: number; absent?: boolean }[];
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
  /** What stands at the far end takes a line of its own before a tab would be cut */
  wraps?: boolean;
  /** Lies over the edges of the tabs */
  shades?: ReactNode;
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
  wraps = false,
  shades,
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
    <div className={clsx("ui-tabs", wraps && "flex-wrap")}>
      <div className={clsx("relative min-w-0", wraps ? "flex-auto" : "flex-1")}>
        <div
          ref={strip}
          {...(aria && { role: "tablist", "aria-label": aria.label, onKeyDown: moveBetweenTabs })}
          onScroll={onScroll}
          className={clsx("ui-tab-list", fitOnPhone && "max-sm:gap-2")}
        >
          {items.map(({ id, label, count, absent = false }) => (
            <button
              key={id}
              type="button"
              disabled={disabled || absent}
              onClick={() => onChange(id)}
              data-selected={id === value || undefined}
              aria-current={(!aria && id === value) || undefined}
              data-active={marked ? id === value : undefined}
              className={clsx(
                "ui-tab",
                fitOnPhone &&
                  "max-sm:h-auto max-sm:min-h-touch max-sm:py-1.5 max-sm:min-w-touch max-sm:shrink max-sm:justify-center max-sm:whitespace-normal max-sm:text-center",
              )}
              style={absent ? { visibility: "hidden" } : undefined}
              {...tabAttributes(id)}
            >
              {label}
              {count !== undefined && <CountBadge count={count} className="bg-ink-200 text-ink-700" />}
            </button>
          ))}
        </div>
        {shades}
      </div>
      {right && <div className="flex flex-none items-center gap-2">{right}</div>}
    </div>
  );
}

/** Tab reaches only the selected tab of a list; the arrow keys reach the others, and Enter selects. */
function moveBetweenTabs(event: KeyboardEvent<HTMLElement>) {
  const tabs = [...event.currentTarget.querySelectorAll<HTMLElement>('[role="tab"]:enabled')];
  const now = tabs.indexOf(event.target as HTMLElement);
  const next = { ArrowLeft: now - 1, ArrowRight: (now + 1) % tabs.length, Home: 0, End: -1 }[event.key];
  if (now < 0 || next === undefined) return;
  event.preventDefault();
  tabs.at(next)?.focus();
}
