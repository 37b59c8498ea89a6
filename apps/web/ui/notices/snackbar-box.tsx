import { clsx } from "clsx";
import type { ComponentProps, Ref } from "react";
import { CloseIcon } from "../../icons";

interface SnackbarBoxProps extends ComponentProps<"div"> {
  message: string;
  undoLabel?: string;
  onUndo?: () => void;
  undoButton?: Ref<HTMLButtonElement>;
  closeLabel: string;
  onClose: () => void;
  touch?: boolean;
  wrap?: boolean;
}

/** The looks of a snackbar. */
export const SnackbarBox = ({
  message,
  undoLabel,
  onUndo,
  undoButton,
  closeLabel,
  onClose,
  touch = false,
  wrap = false,
  className,
  ...rest
}: SnackbarBoxProps) => (
  <div
    data-touch={touch || undefined}
    className={clsx("ui-snackbar", wrap && onUndo && "flex-wrap", className)}
    {...rest}
  >
    <span className={wrap ? "wrap-anywhere min-w-0 flex-1" : "truncate"}>{message}</span>
    <span className="ml-auto flex shrink-0 items-center gap-1">
      {onUndo && (
        <button ref={undoButton} type="button" onClick={onUndo} className="ml-3 font-semibold text-brand-200">
          {undoLabel}
        </button>
      )}
      <button type="button" aria-label={closeLabel} onClick={onClose}>
        <CloseIcon />
      </button>
    </span>
  </div>
);
