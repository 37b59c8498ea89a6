import { useId } from "react";
import type { Box } from "./keep-clear";

const RADIUS_PX = 16;

/** Darkens the window around what is explained, and keeps presses from the page. */
export function Spotlights({ boxes }: { boxes: readonly Box[] }) {
  const mask = useId();
  const placeOf = ({ left, top, right, bottom }: Box) => ({
    x: left,
    y: top,
    width: right - left,
    height: bottom - top,
  });
  return (
    <div aria-hidden="true" className="fixed inset-0 z-(--layer)">
      <svg className="size-full" role="presentation">
        <mask id={mask}>
          <rect width="100%" height="100%" fill="white" />
          {boxes.map((box) => (
            <rect key={`${box.left} ${box.top}`} {...placeOf(box)} rx={RADIUS_PX} fill="black" />
          ))}
        </mask>
        <rect
          width="100%"
          height="100%"
          mask={`url(#${mask})`}
          className="fill-overlay"
          opacity={boxes.length ? 0.68 : 0.4}
        />
        {boxes.map((box) => (
          <rect
            key={`${box.left} ${box.top}`}
            {...placeOf(box)}
            rx={RADIUS_PX}
            className="fill-none stroke-2 stroke-brand-600"
          />
        ))}
      </svg>
    </div>
  );
}
