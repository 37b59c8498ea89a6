import { clsx } from "clsx";
import { type ComponentProps, type MouseEvent, useRef } from "react";
import { isSpentPress } from "../layers/open-layers";

interface VeilProps extends ComponentProps<"div"> {
  onPress: () => void;
}

/** Covers the page behind a modal surface; a click beside the surface closes it. */
export function Veil({ onPress, className, ...rest }: VeilProps) {
  // Selecting text may end beside the surface, and a press may already have closed a menu: neither is for the veil.
  const startedElsewhere = useRef(false);

  const onMouseDown = (event: MouseEvent) => {
    const isOnVeil = event.target === event.currentTarget;
    startedElsewhere.current = !isOnVeil || isSpentPress(event.nativeEvent);
    // The focus stays in the surface, which may refuse to close.
    if (isOnVeil) event.preventDefault();
  };
  const onClick = (event: MouseEvent) => {
    const isOwn = event.target === event.currentTarget && !startedElsewhere.current;
    startedElsewhere.current = false;
    if (isOwn) onPress();
  };

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the keyboard closes the surface with Escape
    // biome-ignore lint/a11y/useKeyWithClickEvents: the keyboard closes the surface with Escape
    <div className={clsx("ui-veil", className)} onMouseDown={onMouseDown} onClick={onClick} {...rest} />
  );
}
