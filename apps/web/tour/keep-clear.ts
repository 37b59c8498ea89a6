export interface Box {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** Between what is explained and the panel that explains it */
const GAP_PX = 8;

const areaOf = ({ left, top, right, bottom }: Box) => Math.max(0, right - left) * Math.max(0, bottom - top);

/** The largest part of a box that the panel doesn't cover; the whole of it where they don't meet. */
export function keepClear(box: Box, panel: Box): Box {
  const left = panel.left - GAP_PX;
  const top = panel.top - GAP_PX;
  const right = panel.right + GAP_PX;
  const bottom = panel.bottom + GAP_PX;
  if (box.left >= right || box.right <= left || box.top >= bottom || box.bottom <= top) return box;
  const parts = [
    { ...box, bottom: Math.min(box.bottom, top) },
    { ...box, top: Math.max(box.top, bottom) },
    { ...box, right: Math.min(box.right, left) },
    { ...box, left: Math.max(box.left, right) },
  ];
  return parts.reduce((largest, part) => (areaOf(part) > areaOf(largest) ? part : largest));
}

export const isVisible = (box: Box): boolean => areaOf(box) > 0;
