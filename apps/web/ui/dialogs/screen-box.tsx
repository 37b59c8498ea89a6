import { clsx } from "clsx";
import type { ComponentProps, ReactNode, Ref } from "react";
import { ArrowRightIcon, CloseIcon } from "../../icons";
import { IconButton } from "../controls/icon-button";

interface ScreenBoxProps extends Omit<ComponentProps<"div">, "title"> {
  title: string;
  titleId?: string;
  /** Stands in place of the title */
  bar?: ReactNode;
  leading?: "back" | "close";
  leaveLabel: string;
  onLeave: () => void;
  leaveDisabled?: boolean;
  footer?: ReactNode;
  bodyRef?: Ref<HTMLDivElement>;
  bodyClassName?: string;
}

/** The looks of phone screens. */
export function ScreenBox({
  title,
  titleId,
  bar,
  leading = "back",
  leaveLabel,
  onLeave,
  leaveDisabled,
  footer,
  bodyRef,
  bodyClassName = "scroller-4 py-2",
  className,
  children,
  ...rest
}: ScreenBoxProps) {
  return (
    <div className={clsx("flex flex-col bg-surface", className)} {...rest}>
      <div className="flex h-header flex-none items-center gap-1 pr-3 pl-1.5">
        <IconButton
          label={leaveLabel}
          size="lg"
          disabled={leaveDisabled}
          onClick={onLeave}
          className="disabled:opacity-50"
        >
          {leading === "back" ? <ArrowRightIcon size={20} className="rotate-180" /> : <CloseIcon size={20} />}
        </IconButton>
        {bar ?? (
          <h2 id={titleId} className="truncate font-semibold text-md">
            {title}
          </h2>
        )}
      </div>
      <div
        ref={bodyRef}
        data-surface-body=""
        className={clsx("min-h-0 flex-1 overscroll-contain", bodyClassName)}
      >
        {children}
      </div>
      {footer && <div className="ui-surface-foot">{footer}</div>}
    </div>
  );
}
