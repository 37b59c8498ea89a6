import type { ReactNode } from "react";
import { CheckIcon, CloseIcon } from "../../icons";
import { IconButton } from "../controls/icon-button";

interface ToastBoxProps {
  children: ReactNode;
  closeLabel: string;
  onClose: () => void;
}

/** The looks of a success toast. */
export const ToastBox = ({ children, closeLabel, onClose }: ToastBoxProps) => (
  <div className="inline-flex max-w-full items-center gap-2.5 rounded-card border border-ok-200 bg-ok-50 py-[7px] pr-1.5 pl-3.5 text-ok-700 shadow-pop">
    <CheckIcon />
    <span className="wrap-anywhere min-w-0">{children}</span>
    <IconButton
      label={closeLabel}
      size="sm"
      onClick={onClose}
      className="relative text-current after:absolute after:-inset-1.5"
    >
      <CloseIcon size={14} />
    </IconButton>
  </div>
);
