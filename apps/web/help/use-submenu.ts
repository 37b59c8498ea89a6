import { useEffect, useRef, useState } from "react";

/** As they stand in the menu */
export const SUBMENUS = ["thisScreen", "guide", "trouble"] as const;
export type Submenu = (typeof SUBMENUS)[number];

/** Whoever only passes over an entry opens nothing. */
const OPEN_AFTER_MS = 110;
/** The way to a submenu leads over its neighbours. */
const CLOSE_AFTER_MS = 280;

/** Which submenu is open. Where it would cover its own menu it takes its place, and then only presses open it. */
export function useSubmenu(isInPlace: boolean) {
  const [open, setOpen] = useState<Submenu | null>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const show = (submenu: Submenu | null) => {
    clearTimeout(timer.current);
    setOpen(submenu);
  };
  const showSoon = (submenu: Submenu | null) => () => {
    clearTimeout(timer.current);
    if (isInPlace) return;
    timer.current = setTimeout(() => setOpen(submenu), submenu ? OPEN_AFTER_MS : CLOSE_AFTER_MS);
  };
  useEffect(() => () => clearTimeout(timer.current), []);

  return {
    open,
    show,
    /** For the entry that opens it */
    hover: (submenu: Submenu) => ({ onPointerEnter: showSoon(submenu), onPointerLeave: showSoon(null) }),
    /** For the submenu itself */
    stay: { onPointerEnter: () => clearTimeout(timer.current), onPointerLeave: showSoon(null) },
    /** For entries without one */
    pass: { onPointerEnter: () => !isInPlace && show(null) },
  };
}
