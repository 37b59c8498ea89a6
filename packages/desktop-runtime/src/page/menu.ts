import { element, openPanel } from "./panel";

export interface MenuItem {
  readonly label: string;
  readonly enabled: boolean;
  readonly separator: boolean;
  readonly accelerator: string;
  readonly items: readonly MenuItem[];
}

/** Where an item stands: the menu's number, then the item's. */
export type MenuPath = readonly number[];

/** An application menu has no bar of its own in this window: the Alt key opens it, as it opens a hidden bar. */
const showMenu = (menus: readonly MenuItem[], choose: (path: MenuPath) => void): void => {
  const dialog = element("dialog", { className: "menu", role: "menu" });
  let chosen: MenuPath | null = null;

  const row = (item: MenuItem, path: MenuPath): HTMLElement =>
    item.separator
      ? element("hr")
      : element(
          "button",
          {
            role: "menuitem",
            disabled: !item.enabled,
            onclick() {
              chosen = path;
              dialog.close();
            },
          },
          item.label,
          element("kbd", { textContent: item.accelerator }),
        );

  for (const [number, menu] of menus.entries())
    dialog.append(
      element("h2", { textContent: menu.label }),
      ...menu.items.map((item, index) => row(item, [number, index])),
    );

  const press = (key: string) => {
    const step = { ArrowDown: 1, ArrowUp: -1 }[key];
    if (!step) return;
    const rows = [...dialog.querySelectorAll<HTMLElement>("button:enabled")];
    const at = rows.findIndex((each) => each.matches(":focus"));
    rows.at((at + step) % rows.length)?.focus();
  };
  dialog.addEventListener("click", ({ target }) => {
    if (target === dialog) dialog.close();
  });
  // An editing command needs the focus back where it was.
  const closed = () => {
    if (chosen) choose(chosen);
  };
  openPanel({ dialog, press, closed });
};

/** Opens the menu when the Alt key is pressed and let go with nothing in between. */
export const openMenuByAlt = (menus: () => readonly MenuItem[], choose: (path: MenuPath) => void): void => {
  let alone = false;
  const interrupt = () => {
    alone = false;
  };
  const capture = { capture: true };
  window.addEventListener("pointerdown", interrupt, capture);
  window.addEventListener("blur", interrupt, capture);
  window.addEventListener(
    "keydown",
    ({ key, repeat }) => {
      alone = key === "Alt" && (alone || !repeat);
    },
    capture,
  );
  window.addEventListener(
    "keyup",
    (event) => {
      if (event.key !== "Alt" || !alone || !event.isTrusted || menus().length === 0) return;
      alone = false;
      event.preventDefault();
      showMenu(menus(), choose);
    },
    capture,
  );
};
