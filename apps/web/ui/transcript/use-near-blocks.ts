import { type RefObject, startTransition, useLayoutEffect, useState } from "react";
import { firstOf } from "./reading-place";

/**
 * So many heights of the window are drawn above and below it. Nobody sees a card being made, and the browser has no
 * layout to keep for the text that takes its place: it lays out what is nearer than one and a half.
 */
const MARGIN = 2;

interface NearBlocks {
  near: ReadonlySet<string>;
  /** How high blocks were when they were last drawn, in pixels */
  heights: ReadonlyMap<string, number>;
  /** After scrolling; what then is in view without being drawn is drawn at once. */
  look(): void;
}

/** The keys of the blocks that are near the window, or that somebody holds on to: the others needn't be drawn. */
export function useNearBlocks(
  list: RefObject<Element | null>,
  column: RefObject<Element | null>,
  blocks: readonly { key: string }[],
): NearBlocks {
  const [near, setNear] = useState<ReadonlySet<string>>(new Set());
  const [heights] = useState(() => new Map<string, number>());

  const look = () => {
    // Behind another tab everything would seem to be in view.
    if (!list.current || !column.current || list.current.checkVisibility?.() === false) return;
    const elements = [...column.current.children].slice(0, blocks.length) as HTMLElement[];
    const inView = placesNear(list.current, elements, 0);
    const around = placesNear(list.current, elements, MARGIN);
    const isMissed = [...inView].some((place) => isFar(elements[place]));
    const isNear = (place: number) =>
      around.has(place) && (!isMissed || inView.has(place) || !isFar(elements[place]));
    const next = new Set(blocks.filter((_, place) => isNear(place)).map(({ key }) => key));
    if (next.size === near.size && [...next].every((key) => near.has(key))) return;
    // Far blocks keep the height that they had.
    for (const [place, { key }] of blocks.entries()) {
      const element = elements[place];
      if (element && !isFar(element) && !around.has(place)) heights.set(key, element.offsetHeight);
    }
    // What is in view can't wait; what is around it follows when there is time.
    if (isMissed) setNear(next);
    else startTransition(() => setNear(next));
  };
  useLayoutEffect(look);
  return { near, heights, look };
}

const isFar = (block: HTMLElement | undefined): boolean => block?.dataset.far !== undefined;

function placesNear(list: Element, blocks: readonly HTMLElement[], margin: number): ReadonlySet<number> {
  const { top, bottom, height } = list.getBoundingClientRect();
  const places = new Set<number>();
  const end = firstOf(blocks, (block) => block.getBoundingClientRect().top > bottom + height * margin);
  for (
    let place = firstOf(blocks, (block) => block.getBoundingClientRect().bottom >= top - height * margin);
    place < end;
    place++
  )
    places.add(place);

  const placeOf = (node: Node | null | undefined) =>
    node && list.contains(node) ? blocks.findIndex((block) => block.contains(node)) : -1;
  // The arrow keys lead from a line that has the focus to the next one, which may be in the next block.
  const focused = placeOf(list.ownerDocument.activeElement);
  if (focused >= 0) for (const place of [focused - 1, focused, focused + 1]) places.add(place);
  // A selection would end where one of its ends was drawn anew. In between it doesn't matter.
  const selection = list.ownerDocument.getSelection();
  for (const place of [placeOf(selection?.anchorNode), placeOf(selection?.focusNode)])
    if (!isFar(blocks[place])) places.add(place);
  return places;
}
