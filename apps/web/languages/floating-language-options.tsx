import { clsx } from "clsx";
import { type RefObject, useRef } from "react";
import { BodyLayer, useFloatingLayer, usePopoverPosition } from "../ui";
import { LanguageOptions, type LanguageOptionsProps } from "./language-options";

interface Props extends LanguageOptionsProps {
  field: RefObject<HTMLElement | null>;
  above: boolean;
  onClose: () => void;
}

/** The list over the content, as wide as its field, where no scrolling box cuts it off. */
export function FloatingLanguageOptions({ field, above, onClose, className, ...options }: Props) {
  const list = useRef<HTMLDivElement>(null);
  const style = usePopoverPosition(true, field, list, {
    side: above ? "top" : "bottom",
    align: "start",
    matchAnchor: true,
  });
  useFloatingLayer(list, { trigger: field, onEscape: onClose, onPressOutside: onClose });
  return (
    <BodyLayer>
      <LanguageOptions
        {...options}
        ref={list}
        className={clsx("ui-menu fixed z-50", className)}
        style={style}
      />
    </BodyLayer>
  );
}
