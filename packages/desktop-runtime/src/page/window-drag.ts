/** The edge by which a frameless window is resized. */
const EDGE = 6;

export interface WindowDrag {
  /** What moves with the pointer: the whole window, or the sides named here. */
  readonly sides: string;
  /** How far the pointer has gone since the press. */
  readonly dx: number;
  readonly dy: number;
  readonly ended: boolean;
}

const sidesAt = ({ clientX: x, clientY: y }: PointerEvent): string =>
  (y < EDGE ? "n" : y >= innerHeight - EDGE ? "s" : "") +
  (x < EDGE ? "w" : x >= innerWidth - EDGE ? "e" : "");

/**
 * The page marks the areas by which its window can be moved; controls in them are marked as exceptions. Only newer browsers
 * hand the mark down to what stands inside.
 */
const isDragArea = (target: EventTarget | null): boolean => {
  if (!(target instanceof Element)) return false;
  const region = getComputedStyle(target).getPropertyValue("-webkit-app-region");
  return region === "none" ? isDragArea(target.parentElement) : region === "drag";
};

/** Lets a window without a frame be moved and resized. */
export const watchWindowDrag = (resizable: boolean, dragged: (drag: WindowDrag) => void): void => {
  const offer = (sides: string) => {
    const { style } = document.documentElement;
    style.cursor = sides && `${sides}-resize`;
    // A scroll bar at the edge would take the press, whatever we do with it.
    style.pointerEvents = sides && "none";
  };
  window.addEventListener("pointermove", (event) =>
    offer(resizable && event.buttons === 0 ? sidesAt(event) : ""),
  );
  // A finger presses without having moved before.
  window.addEventListener("pointerout", ({ relatedTarget }) => relatedTarget || offer(""));
  window.addEventListener(
    "pointerdown",
    (press) => {
      const sides = resizable ? sidesAt(press) : "";
      if (press.button !== 0 || !(sides || isDragArea(press.target))) return;
      press.preventDefault();
      const area = press.target as Element;
      area.setPointerCapture(press.pointerId);
      // A dense display has parts of a unit, and a window takes only whole ones.
      const report = (event: PointerEvent, ended: boolean) =>
        dragged({
          sides,
          dx: Math.round(event.screenX - press.screenX),
          dy: Math.round(event.screenY - press.screenY),
          ended,
        });
      const move = (event: Event) => report(event as PointerEvent, false);
      area.addEventListener("pointermove", move);
      area.addEventListener(
        "lostpointercapture",
        (event) => {
          area.removeEventListener("pointermove", move);
          report(event as PointerEvent, true);
        },
        { once: true },
      );
    },
    { capture: true },
  );
};
