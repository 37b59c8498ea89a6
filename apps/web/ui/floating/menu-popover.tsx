import { type KeyboardEvent, type ReactNode, useEffect, useEffectEvent, useState } from "react";
import { AnchoredPopover } from "./anchored-popover";
import { onViewChange } from "./on-view-change";

interface MenuPopoverProps {
  /** The button that opened it */
  anchor: HTMLElement;
  /** Names the menu */
  label: string;
  /** In px */
  width?: number;
  onClose: () => void;
  /** Entries with the role of a menu item, and whatever else there is to say */
  children: ReactNode;
}

/** A menu whose entries may be links, and which may hold notes and failures too. Mounted is open. */
export function MenuPopover({ anchor, label, width = 256, onClose, children }: MenuPopoverProps) {
  const [side] = useState<"top" | "bottom">(() =>
    anchor.getBoundingClientRect().bottom > window.innerHeight / 2 ? "top" : "bottom",
  );
  const close = useEffectEvent(onClose);
  useEffect(() => onViewChange(window, () => close()), []);

  const onKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    if (event.key === "Tab") {
      // Tab goes on from the button, as if the menu had not been there.
      event.stopPropagation();
      anchor.focus();
      onClose();
      return;
    }
    const entries = enabledEntries(event.currentTarget);
    const now = entries.indexOf(document.activeElement as HTMLElement);
    const next = {
      ArrowDown: entries[now + 1] ?? entries[0],
      ArrowUp: entries.at(Math.max(now, 0) - 1),
      Home: entries[0],
      End: entries.at(-1),
    }[event.key];
    if (!next) return;
    event.preventDefault();
    event.stopPropagation();
    next.focus();
  };

  return (
    <AnchoredPopover anchor={anchor} role="menu" label={label} width={width} side={side} onClose={onClose}>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the menu around it has the role */}
      <div onKeyDown={onKeyDown}>{children}</div>
    </AnchoredPopover>
  );
}

const enabledEntries = (menu: HTMLElement): HTMLElement[] => [
  ...menu.querySelectorAll<HTMLElement>('[role^="menuitem"]:not(:disabled, [aria-disabled="true"])'),
];
