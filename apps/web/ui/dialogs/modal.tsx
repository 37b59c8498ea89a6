import { type ReactNode, useId } from "react";
import { BodyLayer } from "../layers/body-layer";
import { DialogBox } from "./dialog-box";
import { type ModalSurfaceProps, useModalSurface } from "./use-modal-surface";
import { Veil } from "./veil";

interface ModalProps extends ModalSurfaceProps {
  title: ReactNode;
  closeLabel: string;
  children: ReactNode;
  /** Fills the window's height */
  large?: boolean;
  /** The same, as wide as a sheet of paper */
  paper?: boolean;
  wide?: boolean;
  /** A small dialog whose title and body read as one */
  sheet?: boolean;
  centered?: boolean;
  footer?: ReactNode;
  /** A block above the title, in place of the close button */
  hero?: ReactNode;
  /** The id of the element that describes the dialog */
  describedBy?: string;
}

/** The general dialog. End it with a button: Tab turns round at the last control that isn't a text area. */
export function Modal({
  title,
  closeLabel,
  children,
  large = false,
  paper = false,
  wide = false,
  sheet = false,
  centered = false,
  footer,
  hero,
  describedBy,
  ...surface
}: ModalProps) {
  const titleId = useId();
  const { close, surfaceProps } = useModalSurface({ ...surface, focusFirstControl: true, textAreas: false });
  return (
    <BodyLayer level={40}>
      <Veil onPress={close} data-place={large || paper ? "full" : sheet || centered ? "center" : undefined}>
        <DialogBox
          role="dialog"
          aria-labelledby={titleId}
          aria-describedby={describedBy}
          data-size={large ? "full" : paper ? "paper" : wide ? "wide" : sheet ? "small" : undefined}
          data-head={sheet ? "plain" : undefined}
          title={title}
          titleId={titleId}
          closeLabel={closeLabel}
          onClose={surface.onClose}
          closeDisabled={surface.busy}
          hero={hero}
          footer={footer}
          {...surfaceProps}
        >
          {children}
        </DialogBox>
      </Veil>
    </BodyLayer>
  );
}
