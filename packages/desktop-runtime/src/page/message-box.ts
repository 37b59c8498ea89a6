import { element, openPanel } from "./panel";

export interface MessageBox {
  readonly title: string;
  readonly message: string;
  readonly detail: string;
  readonly buttons: readonly string[];
  /** The button that has the focus, and the one that stands for closing the box. */
  readonly first: number;
  readonly cancel: number;
}

export const showMessageBox = (box: MessageBox, chosen: (button: number) => void): void => {
  const dialog = element("dialog", { className: "box", ariaLabel: box.title });
  const buttons = box.buttons.map((label, index) =>
    element("button", {
      textContent: label,
      autofocus: index === box.first,
      onclick: () => dialog.close(String(index)),
    }),
  );
  dialog.append(
    element("h1", { textContent: box.message }),
    element("p", { textContent: box.detail }),
    element("footer", {}, ...buttons),
  );
  const closed = () => chosen(dialog.returnValue === "" ? box.cancel : Number(dialog.returnValue));
  openPanel({ dialog, closed });
};
