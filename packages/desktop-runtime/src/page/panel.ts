/** Follows the page's own colours and type where it has any, else those of the system. */
const STYLES = `
:host { all: initial; color-scheme: inherit; }
dialog {
  box-sizing: border-box; border: 0; padding: 0; border-radius: 12px; outline: none;
  font: 14px/22px var(--font-sans, system-ui, sans-serif);
  color: var(--color-ink-900, CanvasText); background: var(--color-surface, Canvas);
  box-shadow: var(--shadow-pop, 0 8px 40px rgb(0 0 0 / 0.3));
}
dialog::backdrop { background: transparent; }
dialog.box { width: min(26rem, calc(100vw - 2rem)); padding: 24px; }
dialog.box::backdrop { background: rgb(0 0 0 / 0.35); }
dialog.box h1 { margin: 0; font-size: 16px; line-height: 26px; font-weight: 600; }
dialog.box p { margin: 4px 0 0; white-space: pre-wrap; color: var(--color-ink-600, CanvasText); }
dialog.box footer { display: flex; flex-wrap: wrap; justify-content: end; gap: 8px; margin-top: 24px; }
dialog.box button {
  min-height: 36px; min-width: 80px; padding: 6px 16px; border-radius: 8px; font: inherit; font-weight: 500;
  color: inherit; background: transparent; border: 1px solid var(--color-ink-300, GrayText);
}
dialog.menu { position: fixed; margin: 8px; min-width: 15rem; padding: 6px; }
dialog.menu h2 { margin: 6px 10px 2px; font-size: 12px; line-height: 18px; font-weight: 500; color: var(--color-ink-500, GrayText); }
dialog.menu hr { margin: 6px 10px; border: 0; border-top: 1px solid var(--color-ink-200, GrayText); }
dialog.menu button {
  display: flex; justify-content: space-between; gap: 24px; width: 100%; padding: 5px 10px; border: 0;
  border-radius: 6px; font: inherit; color: inherit; background: transparent; text-align: start;
}
dialog.menu button:disabled { color: var(--color-ink-500, GrayText); }
dialog.menu kbd { font: inherit; color: var(--color-ink-500, GrayText); }
button:not(:disabled):is(:hover, :focus-visible) { background: var(--color-ink-100, color-mix(in srgb, CanvasText 10%, Canvas)); }
button:focus-visible { outline: 2px solid var(--color-brand-600, Highlight); }
`;

export const element = <Name extends keyof HTMLElementTagNameMap>(
  name: Name,
  properties: Partial<HTMLElementTagNameMap[Name]> = {},
  ...children: (Node | string)[]
): HTMLElementTagNameMap[Name] => {
  const created = Object.assign(document.createElement(name), properties);
  created.append(...children);
  return created;
};

interface Panel {
  readonly dialog: HTMLDialogElement;
  /** Keys that the dialog does not understand by itself. */
  press?(key: string): void;
  closed?(): void;
}

/** The last one is in front. */
const open: Panel[] = [];

/** These move the focus, press a button and close the dialog; all others would mean something to the browser. */
const DIALOG_KEYS = ["Enter", " ", "Tab", "Escape", "Shift"];
const copies = ({ key, ctrlKey, metaKey }: KeyboardEvent): boolean => key === "c" && (ctrlKey || metaKey);

// Heard before any script of the page: what is typed into a panel is none of the page's business.
for (const type of ["keydown", "keypress", "keyup"] as const)
  window.addEventListener(
    type,
    (event) => {
      const panel = open.at(-1);
      if (!panel) return;
      event.stopImmediatePropagation();
      if (!DIALOG_KEYS.includes(event.key) && !copies(event)) event.preventDefault();
      if (type === "keydown") panel.press?.(event.key);
    },
    { capture: true },
  );

/**
 * Shows a dialog above the page, which can neither see nor style what is in it. Closing it by any means removes it
 * and gives the focus back to where it was.
 */
export const openPanel = (panel: Panel): void => {
  const { dialog, closed } = panel;
  const host = document.createElement("div");
  const root = host.attachShadow({ mode: "closed" });
  const sheet = new CSSStyleSheet();
  sheet.replaceSync(STYLES);
  root.adoptedStyleSheets = [sheet];
  root.append(dialog);
  document.documentElement.append(host);
  dialog.addEventListener("close", () => {
    open.splice(open.indexOf(panel), 1);
    host.remove();
    closed?.();
  });
  open.push(panel);
  dialog.showModal();
};
