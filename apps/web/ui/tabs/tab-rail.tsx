import { clsx } from "clsx";
import { type KeyboardEvent, type ReactNode, useEffect, useRef } from "react";

interface TabRailProps<Id extends string> {
  /** Names the list */
  label: string;
  value: Id;
  /** One that is `absent` leaves its place free. Further attributes are those of the tab. */
  items: readonly {
    id: Id;
    label: ReactNode;
    icon?: ReactNode;
    absent?: boolean;
    [data: `data-${string}`]: string;
  }[];
  /** Asks for another tab. The owner may refuse or ask back first; the tab that is chosen in the end gets the focus. */
  onRequest: (id: Id) => void;
  panelId: string;
  disabled?: boolean;
  className?: string;
}

/** Tabs one below the other, beside their panel. */
export function TabRail<Id extends string>({
  label,
  value,
  items,
  onRequest,
  panelId,
  disabled,
  className,
}: TabRailProps<Id>) {
  const rail = useRef<HTMLDivElement>(null);
  const requested = useRef<Id | null>(null);

  useEffect(() => {
    if (requested.current === value)
      rail.current?.querySelector<HTMLElement>('[aria-selected="true"]')?.focus();
    requested.current = null;
  }, [value]);

  const request = (id: Id) => {
    requested.current = id;
    if (id !== value) onRequest(id);
  };
  const onKeyDown = (event: KeyboardEvent) => {
    const present = items.filter(({ absent }) => !absent);
    const now = present.findIndex(({ id }) => id === value);
    const next = {
      ArrowDown: now + 1,
      ArrowRight: now + 1,
      ArrowUp: now - 1,
      ArrowLeft: now - 1,
      Home: 0,
      End: -1,
    }[event.key];
    const item = next === undefined ? undefined : present.at(next % present.length);
    if (!item || disabled) return;
    event.preventDefault();
    request(item.id);
  };

  return (
    <div
      ref={rail}
      role="tablist"
      aria-label={label}
      aria-orientation="vertical"
      onKeyDown={onKeyDown}
      className={clsx("flex flex-col", className)}
    >
      {items.map(({ id, label: text, icon, absent = false, ...attributes }) => (
        <button
          key={id}
          type="button"
          role="tab"
          id={`${panelId}-tab-${id}`}
          {...attributes}
          aria-selected={id === value}
          aria-controls={panelId}
          tabIndex={id === value ? 0 : -1}
          disabled={disabled || absent}
          style={absent ? { visibility: "hidden" } : undefined}
          onClick={() => request(id)}
          className={clsx(
            "flex min-h-10 items-center gap-2.5 rounded-control px-3 py-2 text-left",
            id === value
              ? "bg-brand-soft font-semibold text-brand-700"
              : "text-ink-700 enabled:hover:bg-ink-100 [&>svg]:text-ink-500",
          )}
        >
          {icon}
          {text}
        </button>
      ))}
    </div>
  );
}
