import type * as Electron from "electron";
import type { KeyPress } from "../page/keys";
import type { MenuItem, MenuPath } from "../page/menu";
import { whole } from "../whole";

type Template = Electron.MenuItemConstructorOptions;

/** With their labels, which are English for everybody where the application has none of its own. */
const EDIT_COMMANDS = {
  undo: "Undo",
  redo: "Redo",
  cut: "Cut",
  copy: "Copy",
  paste: "Paste",
  selectAll: "Select All",
} as const;
type EditCommand = keyof typeof EDIT_COMMANDS;

const editCommand = ({ role }: Template): EditCommand | null =>
  role !== undefined && Object.hasOwn(EDIT_COMMANDS, role) ? (role as EditCommand) : null;

const labelOf = (template: Template): string => {
  const command = editCommand(template);
  return template.label ?? (command ? EDIT_COMMANDS[command] : "");
};

const itemsOf = ({ submenu }: Template): Template[] => (Array.isArray(submenu) ? submenu : []);

const shownAccelerator = ({ accelerator = "" }: Template): string =>
  accelerator.replace("CmdOrCtrl", process.platform === "darwin" ? "⌘" : "Ctrl");

const viewOf = (template: Template): MenuItem => ({
  label: labelOf(template),
  enabled: template.enabled ?? true,
  separator: template.type === "separator",
  accelerator: shownAccelerator(template),
  items: itemsOf(template).map(viewOf),
});

const isPressed = ({ accelerator = "" }: Template, press: KeyPress): boolean => {
  const parts = accelerator.toLowerCase().split("+");
  return (
    parts.at(-1) === press.key.toLowerCase() &&
    parts.includes("cmdorctrl") === (press.control || press.meta) &&
    parts.includes("shift") === press.shift &&
    parts.includes("alt") === press.alt
  );
};

/** The window that a command is meant for. */
export interface MenuTarget {
  edit(command: EditCommand): void;
}

/** The application's menu. Each page draws it, because a window of the browser has no place for one. */
export const createApplicationMenu = (changed: () => void) => {
  let menus: Template[] = [];

  const run = (item: Template | undefined, target: MenuTarget): boolean => {
    if (!item || item.enabled === false) return false;
    const command = editCommand(item);
    if (command) target.edit(command);
    else (item.click as (() => void) | undefined)?.();
    return true;
  };

  return {
    view: (): MenuItem[] => menus.map(viewOf),
    choose([menu = -1, item = -1]: MenuPath, target: MenuTarget): void {
      const chosen = menus[menu];
      if (chosen) run(itemsOf(chosen)[item], target);
    },
    /** True when the keys belong to a command of the menu. */
    press: (press: KeyPress, target: MenuTarget): boolean =>
      run(
        menus.flatMap(itemsOf).find((item) => isPressed(item, press)),
        target,
      ),

    Menu: {
      buildFromTemplate: (template: Template[]) => whole<Electron.Menu>({ template }),
      setApplicationMenu(menu: Electron.Menu | null) {
        menus = menu ? whole<{ template: Template[] }>(menu).template : [];
        changed();
      },
    } satisfies Partial<typeof Electron.Menu>,
  };
};

export type ApplicationMenu = ReturnType<typeof createApplicationMenu>;
