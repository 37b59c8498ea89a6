import { clsx } from "clsx";
import type { ReactNode } from "react";
import { CloseIcon } from "../../icons";
import { IconButton } from "../controls/icon-button";
import type { ModalBoxProps } from "./modal-frame";

interface SheetBoxProps extends ModalBoxProps {
  subtitle?: ReactNode;
}

/** The looks of bottom sheets. */
export function SheetBox({
  title,
  titleId,
  subtitle,
  closeLabel,
  onClose,
  closeDisabled,
  footer,
  className,
  children,
  ...rest
}: SheetBoxProps) {
  return (
    <div className={clsx("ui-sheet low:overflow-auto", className)} {...rest}>
      <div aria-hidden="true" className="ui-sheet-grip" />
      <div className="flex items-center gap-2 py-1 pr-1.5 pl-5">
        <div className="min-w-0 flex-1">
          <h2 id={titleId} className="wrap-anywhere font-semibold text-md">
            {title}
          </h2>
          {subtitle && <p className="text-ink-600 text-xs">{subtitle}</p>}
        </div>
        <IconButton label={closeLabel} size="lg" disabled={closeDisabled} onClick={onClose}>
          <CloseIcon size={20} />
        </IconButton>
      </div>
      <div
        data-surface-body=""
        className="min-h-0 flex-1 scroller-5 overscroll-contain pt-1 pb-5 low:flex-none low:overflow-visible"
      >
        {children}
      </div>
      {footer && <div className="ui-surface-foot">{footer}</div>}
    </div>
  );
}
