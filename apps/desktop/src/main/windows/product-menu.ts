import type { Locale } from "@rurove/desktop-contract/paths";
import { SHELL_TEXTS } from "@rurove/web/messages/shell-texts.ts";
import type { MenuItemConstructorOptions } from "electron";

export interface ProductMenuActions {
  reload(): void;
  close(): void;
  about(): void;
}

/** The whole application menu; `update` are the items of the updater, if it has any to offer. */
export const productMenu = (
  locale: Locale,
  actions: ProductMenuActions,
  platform: NodeJS.Platform,
  update: readonly MenuItemConstructorOptions[] = [],
): MenuItemConstructorOptions[] => {
  const { menu, about } = SHELL_TEXTS[locale];
  const separator: MenuItemConstructorOptions = { type: "separator" };
  const mac = platform === "darwin";
  return [
    {
      label: menu.file,
      submenu: [
        { label: about.title, click: actions.about },
        separator,
        { label: menu.reload, accelerator: "CmdOrCtrl+R", click: actions.reload },
        { label: menu.close, accelerator: "CmdOrCtrl+W", click: actions.close },
        ...(update.length > 0 ? [separator, ...update] : []),
        ...(mac ? [separator, { label: menu.quit, role: "quit" } as const] : []),
      ],
    },
    {
      label: menu.edit,
      submenu: [
        { label: menu.undo, role: "undo" },
        { label: menu.redo, role: "redo" },
        separator,
        { label: menu.cut, role: "cut" },
        { label: menu.copy, role: "copy" },
        { label: menu.paste, role: "paste" },
        { label: menu.selectAll, role: "selectAll" },
      ],
    },
    ...(mac
      ? [
          {
            label: menu.window,
            submenu: [
              { label: menu.minimize, role: "minimize" },
              { label: menu.zoom, role: "zoom" },
              { label: menu.front, role: "front" },
            ],
          } satisfies MenuItemConstructorOptions,
        ]
      : []),
  ];
};
