import { type KeyboardEvent, type RefObject, useEffectEvent, useLayoutEffect, useState } from "react";
import { escapeTopLayer, isEscape, openLayer, takeLayerOrder } from "./open-layers";
import { keepTabInside } from "./tab-stops";

interface FloatingLayerOptions {
  /** What opened it: a press there is for the trigger itself */
  trigger: RefObject<Element | null>;
  onEscape: () => void;
  onPressOutside: () => void;
  /** The window it stands in; null while that isn't known */
  target?: Document | null;
}

/** Closes a floating panel from outside while it is mounted. Returns the panel's key handler. */
export function useFloatingLayer(
  panel: RefObject<HTMLElement | null>,
  { trigger, onEscape, onPressOutside, target = document }: FloatingLayerOptions,
) {
  const [order] = useState(takeLayerOrder);
  const closeByEscape = useEffectEvent(onEscape);
  const closeByPress = useEffectEvent(onPressOutside);

  useLayoutEffect(() => {
    if (!target) return;
    return openLayer(
      {
        order,
        elements: () => [panel.current, trigger.current],
        onEscape: () => closeByEscape(),
        onPressOutside: () => closeByPress(),
      },
      target,
    );
  }, [order, panel, trigger, target]);

  return (event: KeyboardEvent) => {
    // Keys of what was opened from here arrive too, since they climb the component tree.
    if (!panel.current?.contains(event.target as Node)) return;
    if (isEscape(event.nativeEvent)) escapeTopLayer(event);
    else if (event.key === "Tab") keepTabInside(event, panel.current);
  };
}
