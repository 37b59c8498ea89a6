import type { ReactNode } from "react";
import { CheckIcon, CloseIcon, WarningIcon } from "../../icons";
import { IconButton } from "../controls/icon-button";

export type ToastTone = "ok" | "danger";

const LOOKS = {
  ok: "border-ok-200 bg-ok-50 text-ok-700",
  danger: "border-danger-200 bg-danger-50 text-danger-700",
};

interface ToastBoxProps {
  tone?: ToastTone;
  children: ReactNode;
  closeLabel: string;
  onClose: () => void;
}

/** The looks of a toast. */
export const ToastBox = ({ tone = "ok", children, closeLabel, onClose }: ToastBoxProps) => (
  <div
    className={`inline-flex max-w-full items-center gap-2.5 rounded-card border py-[7px] pr-1.5 pl-3.5 shadow-pop ${LOOKS[tone]}`}
  >
    {tone === "ok" ? <CheckIcon /> : <WarningIcon />}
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
