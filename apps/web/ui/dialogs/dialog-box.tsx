import { clsx } from "clsx";
import type { ReactNode } from "react";
import { ChevronLeftIcon, CloseIcon } from "../../icons";
import { IconButton } from "../controls/icon-button";
import type { ModalBoxProps } from "./modal-frame";

interface DialogBoxProps extends ModalBoxProps {
  bodyId?: string;
  /** A block above the title, for a dialog that greets; it has no close button */
  hero?: ReactNode;
  /** Closing only leads one view back */
  leadsBack?: boolean;
}

/** The looks of dialogs: head and foot stay, the body scrolls. */
export function DialogBox({
  title,
  titleId,
  bodyId,
  closeLabel,
  onClose,
  closeDisabled,
  hero,
  leadsBack = false,
  footer,
  className,
  children,
  ...rest
}: DialogBoxProps) {
  const CloseButtonIcon = leadsBack ? ChevronLeftIcon : CloseIcon;
  return (
    <div className={clsx("ui-dialog", className)} {...rest}>
      {hero ? (
        <div className="flex flex-col items-center gap-4 px-6 pt-8 text-center">
          {hero}
          <h2 id={titleId} className="wrap-anywhere font-semibold text-lg">
            {title}
          </h2>
        </div>
      ) : (
        <div className="ui-dialog-head">
          <h2 id={titleId} className="wrap-anywhere flex-1 font-semibold text-md">
            {title}
          </h2>
          <IconButton
            label={closeLabel}
            size="lg"
            disabled={closeDisabled}
            onClick={onClose}
            className={leadsBack ? "order-first -ml-2.5" : undefined}
          >
            <CloseButtonIcon size={20} />
          </IconButton>
        </div>
      )}
      <div id={bodyId} data-surface-body="" className="ui-dialog-body">
        {children}
      </div>
      {footer && <div className="ui-dialog-foot">{footer}</div>}
    </div>
  );
}
