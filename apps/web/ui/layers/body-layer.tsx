import { type CSSProperties, createContext, type ReactNode, type SyntheticEvent, useContext } from "react";
import { createPortal } from "react-dom";

/** Of the layer around, so that what is opened from it never lies below it */
const Level = createContext(0);

const stop = (event: SyntheticEvent) => event.stopPropagation();

interface BodyLayerProps {
  children: ReactNode;
  /** Dialogs stand at 40, what floats at 50; elements inside take it with z-(--layer) */
  level?: 40 | 50;
  /** Another window's document, for what is opened there */
  target?: Document;
}

/**
 * Renders into the body, where nothing cuts it off and no style reaches it from the place that opened it. Events climb
 * the component tree, not the page: without the stops a press in here would also press the row, or submit the form,
 * that opened it.
 */
export function BodyLayer({ children, level = 50, target = document }: BodyLayerProps) {
  const shown = Math.max(level, useContext(Level));
  return createPortal(
    <Level value={shown}>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: it only holds events back */}
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: it only holds events back */}
      <div
        className="contents"
        style={{ "--layer": shown } as CSSProperties}
        onClick={stop}
        onDoubleClick={stop}
        onSubmit={stop}
      >
        {children}
      </div>
    </Level>,
    target.body,
  );
}
