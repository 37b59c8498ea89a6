import type { ReactNode } from "react";
import { DialogBox } from "./dialog-box";
import { type ModalContent, ModalFrame } from "./modal-frame";

export interface ModalProps extends ModalContent {
  /**
   * How wide it is: "form" unless something is said, "column" like the column of the form that it belongs to, "paper"
   * like a sheet of paper. "paper" and "full" reach from top to bottom. In "small" title and body read as one, in
   * "finder" the title and a field that finds something.
   */
  size?: "small" | "form" | "column" | "wide" | "finder" | "paper" | "full";
  /** In the middle of the window, as small ones are. Others keep their head in place while what stands below changes. */
  centered?: boolean;
  /** A block above the title, in place of the close button */
  hero?: ReactNode;
  /** What it shows reaches its edges, and scrolls by itself */
  flush?: boolean;
  /** The id of the element that describes the dialog */
  describedBy?: string;
}

/** The general dialog. End it with a button: Tab turns round at the last control that isn't a text area. */
export const Modal = ({
  size = "form",
  centered = size === "small",
  hero,
  flush = false,
  describedBy,
  ...modal
}: ModalProps) => (
  <ModalFrame
    modal={modal}
    place={size === "paper" || size === "full" ? "full" : centered ? "center" : undefined}
    level={40}
    focusFirstControl
    textAreas={false}
  >
    {(box) => (
      <DialogBox
        {...box}
        aria-describedby={describedBy}
        data-size={size}
        data-flush={flush || undefined}
        data-head={size === "small" ? "plain" : undefined}
        hero={hero}
      />
    )}
  </ModalFrame>
);
