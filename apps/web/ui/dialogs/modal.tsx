import type { ReactNode } from "react";
import { DialogBox } from "./dialog-box";
import { type ModalContent, ModalFrame } from "./modal-frame";

interface ModalProps extends ModalContent {
  /** Fills the window's height */
  large?: boolean;
  /** The same, as wide as a sheet of paper */
  paper?: boolean;
  wide?: boolean;
  /** As wide as the column of the form that it belongs to */
  column?: boolean;
  /** A small dialog whose title and body read as one */
  sheet?: boolean;
  centered?: boolean;
  /** Keeps its head in place while what stands below changes */
  hanging?: boolean;
  /** A field that finds something, with what it has found: the title and the field read as one */
  finder?: boolean;
  /** A block above the title, in place of the close button */
  hero?: ReactNode;
  /** What it shows reaches its edges, and scrolls by itself */
  flush?: boolean;
  /** The id of the element that describes the dialog */
  describedBy?: string;
}

/** The general dialog. End it with a button: Tab turns round at the last control that isn't a text area. */
export const Modal = ({
  large = false,
  paper = false,
  wide = false,
  column = false,
  sheet = false,
  centered = false,
  hanging = false,
  finder = false,
  hero,
  flush = false,
  describedBy,
  ...modal
}: ModalProps) => (
  <ModalFrame
    modal={modal}
    place={large || paper ? "full" : (sheet || centered) && !hanging ? "center" : undefined}
    level={40}
    focusFirstControl
    textAreas={false}
  >
    {(box) => (
      <DialogBox
        {...box}
        aria-describedby={describedBy}
        data-size={sizeOf({ full: large, paper, wide, column, finder, small: sheet })}
        data-flush={flush || undefined}
        data-head={sheet ? "plain" : undefined}
        hero={hero}
      />
    )}
  </ModalFrame>
);

const sizeOf = (sizes: Record<string, boolean>) => Object.keys(sizes).find((size) => sizes[size]);
