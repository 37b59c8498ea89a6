import { clsx } from "clsx";
import type { ComponentProps, ReactNode } from "react";
import { CloseIcon } from "../../icons";
import { IconButton } from "../controls/icon-button";

interface LiveToastBoxProps extends ComponentProps<"div"> {
  children: ReactNode;
  danger?: boolean;
  /** Stands under the text and makes the pill a card */
  action?: ReactNode;
  closeLabel: string;
  onClose: () => void;
}

/** The looks of the short messages over a running recording. */
export const LiveToastBox = ({
  children,
  danger = false,
  action,
  closeLabel,
  onClose,
  className,
  ...rest
}: LiveToastBoxProps) => (
  <div
    className={clsx(
      "items-center gap-2 py-1.5 pr-2 pl-[18px] shadow-pop",
      danger ? "bg-danger-600 text-surface" : "bg-overlay text-white",
      action ? "flex w-full rounded-card" : "inline-flex max-w-full rounded-pill",
      className,
    )}
    {...rest}
  >
    <div className="wrap-anywhere min-w-0 flex-1">
      {children}
      {action}
    </div>
    <IconButton
      label={closeLabel}
      size="sm"
      onClick={onClose}
      className="text-current hover:bg-white/14 hover:text-current"
    >
      <CloseIcon size={14} />
    </IconButton>
  </div>
);
