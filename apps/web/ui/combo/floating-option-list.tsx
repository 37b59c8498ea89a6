import { clsx } from "clsx";
import { type RefObject, useRef } from "react";
import { usePopoverPosition } from "../floating/use-popover-position";
import { BodyLayer } from "../layers/body-layer";
import { useFloatingLayer } from "../layers/use-floating-layer";
import { OptionList, type OptionListProps } from "./option-list";

interface FloatingOptionListProps extends OptionListProps {
  field: RefObject<HTMLElement | null>;
  above?: boolean;
  onClose: () => void;
}

/** As wide as its field, where no scrolling box cuts it off. */
export function FloatingOptionList({
  field,
  above = false,
  onClose,
  className,
  ...options
}: FloatingOptionListProps) {
  const list = useRef<HTMLDivElement>(null);
  const style = usePopoverPosition(true, field, list, {
    side: above ? "top" : "bottom",
    align: "start",
    keepsAnchorFree: true,
    matchAnchor: true,
  });
  useFloatingLayer(list, { trigger: field, onEscape: onClose, onPressOutside: onClose });
  return (
    <BodyLayer>
      <OptionList
        {...options}
        ref={list}
        className={clsx("ui-menu fixed z-(--layer)", className)}
        style={style}
      />
    </BodyLayer>
  );
}
