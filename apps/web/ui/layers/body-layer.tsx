import type { ReactNode, SyntheticEvent } from "react";
import { createPortal } from "react-dom";

const stop = (event: SyntheticEvent) => event.stopPropagation();

interface BodyLayerProps {
  children: ReactNode;
  /** Another window's document, for what is opened there */
  target?: Document;
}

/**
 * Renders into the body, where nothing cuts it off. Events climb the component tree, not the page: without the stops a
 * press in here would also press the row, or submit the form, that opened it.
 */
export function BodyLayer({ children, target = document }: BodyLayerProps) {
  return createPortal(
    // biome-ignore lint/a11y/noStaticElementInteractions: it only holds events back
    // biome-ignore lint/a11y/useKeyWithClickEvents: it only holds events back
    <div className="contents" onClick={stop} onSubmit={stop}>
      {children}
    </div>,
    target.body,
  );
}
