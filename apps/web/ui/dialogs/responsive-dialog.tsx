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
  /** In the middle of the window, as small ones are */
  centered?: boolean;
  footer?: ReactNode;
  children: ReactNode;
}

/** A dialog in wide windows, a sheet on phones. */
export const ResponsiveDialog = ({
  phone,
  small = false,
  narrow = false,
  centered = small,
  ...dialog
}: ResponsiveDialogProps) =>
  phone ? (
    <BottomSheet tall={!small} {...dialog} />
  ) : (
    <Modal size={small ? "small" : narrow ? undefined : "wide"} centered={centered} {...dialog} />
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
