import type { KeyboardEvent } from "react";

const enabledEntries = (menu: HTMLElement): HTMLElement[] => [
  ...menu.querySelectorAll<HTMLElement>('[role^="menuitem"]:not(:disabled, [aria-disabled="true"])'),
];

/** The key handler of every menu: the arrows go round its entries. */
export function moveInMenu(event: KeyboardEvent<HTMLElement>): void {
  const menu = event.currentTarget;
  const entries = enabledEntries(menu);
  const now = entries.indexOf(menu.ownerDocument.activeElement as HTMLElement);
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
}
