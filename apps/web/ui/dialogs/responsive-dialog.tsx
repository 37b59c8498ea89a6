import type { ReactNode } from "react";
import { BottomSheet } from "./bottom-sheet";
import { Modal } from "./modal";
import type { ModalSurfaceProps } from "./use-modal-surface";

interface ResponsiveDialogProps extends ModalSurfaceProps {
  /** Whether the window is as narrow as a phone */
  phone: boolean;
  title: ReactNode;
  closeLabel: string;
  /** A question or a short form, instead of a page of its own */
  small?: boolean;
  /** As wide as a form of one column needs */
  narrow?: boolean;
  /** Keeps its head in place while what stands below changes */
  hanging?: boolean;
  footer?: ReactNode;
  children: ReactNode;
}

/** A dialog in wide windows, a sheet on phones. */
export const ResponsiveDialog = ({
  phone,
  small = false,
  narrow = false,
  hanging = false,
  ...dialog
}: ResponsiveDialogProps) =>
  phone ? (
    <BottomSheet tall={!small} {...dialog} />
  ) : (
    <Modal wide={!small && !narrow} sheet={small} hanging={hanging} {...dialog} />
  );

interface DialogStatusActionsProps {
  status?: ReactNode;
  children: ReactNode;
}

/** The foot of such a sheet: what will happen, and the buttons below it. */
export const DialogStatusActions = ({ status, children }: DialogStatusActionsProps) => (
  <div className="flex flex-col gap-3">
    {status && <div>{status}</div>}
    <div className="flex flex-wrap gap-2 *:flex-auto *:px-3">{children}</div>
  </div>
);
