import type { Locale } from "@rurove/desktop-contract/paths";
import type { MenuItemConstructorOptions } from "electron";
import { ABOUT_COPY } from "./about-box";

const PRODUCT_MENU_COPY = {
  ja: {
    file: "RUROVE",
    reload: "再読み込み",
    close: "ウィンドウを閉じる",
    edit: "編集",
    quit: "RUROVE を終了",
    window: "ウィンドウ",
    minimize: "しまう",
    zoom: "拡大／縮小",
    front: "すべてを手前に移動",
  },
  en: {
    file: "RUROVE",
    reload: "Reload",
    close: "Close window",
    edit: "Edit",
    quit: "Quit RUROVE",
    window: "Window",
    minimize: "Minimize",
    zoom: "Zoom",
    front: "Bring all to front",
  },
  vi: {
    file: "RUROVE",
    reload: "Tải lại",
    close: "Đóng cửa sổ",
    edit: "Chỉnh sửa",
    quit: "Thoát RUROVE",
    window: "Cửa sổ",
    minimize: "Thu nhỏ",
    zoom: "Phóng to",
    front: "Đưa tất cả lên trước",
  },
} satisfies Record<Locale, Record<string, string>>;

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
  const copy = PRODUCT_MENU_COPY[locale];
  const separator: MenuItemConstructorOptions = { type: "separator" };
  const mac = platform === "darwin";
  return [
    {
      label: copy.file,
      submenu: [
        { label: ABOUT_COPY[locale].menu, click: actions.about },
        separator,
        { label: copy.reload, accelerator: "CmdOrCtrl+R", click: actions.reload },
        { label: copy.close, accelerator: "CmdOrCtrl+W", click: actions.close },
        ...(update.length > 0 ? [separator, ...update] : []),
        ...(mac ? [separator, { label: copy.quit, role: "quit" } as const] : []),
      ],
    },
    {
      label: copy.edit,
      submenu: [
        { role: "undo" },
        { role: "redo" },
        separator,
        { role: "cut" },
        { role: "copy" },
        { role: "paste" },
        { role: "selectAll" },
      ],
    },
    ...(mac
      ? [
          {
            label: copy.window,
            submenu: [
              { label: copy.minimize, role: "minimize" },
              { label: copy.zoom, role: "zoom" },
              { label: copy.front, role: "front" },
            ],
          } satisfies MenuItemConstructorOptions,
        ]
      : []),
  ];
};
