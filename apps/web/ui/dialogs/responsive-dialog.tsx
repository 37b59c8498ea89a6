import type { ReactNode } from "react";
import { BottomSheet } from "./bottom-sheet";
import { Modal, type ModalProps } from "./modal";
import type { ModalSurfaceProps } from "./use-modal-surface";

interface ResponsiveDialogProps extends ModalSurfaceProps, Pick<ModalProps, "size" | "centered"> {
  /** Whether the window is as narrow as a phone */
  phone: boolean;
  title: ReactNode;
  closeLabel: string;
  footer?: ReactNode;
  children: ReactNode;
}

/** A dialog in wide windows, a sheet on phones. */
export const ResponsiveDialog = ({ phone, size = "wide", centered, ...dialog }: ResponsiveDialogProps) =>
  phone ? (
    <BottomSheet tall={size !== "small"} {...dialog} />
  ) : (
    <Modal size={size} centered={centered} {...dialog} />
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
