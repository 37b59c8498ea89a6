const LINE = "data-transcript-line";

/** The attributes of an element that holds one line, so that its list finds it. */
export const transcriptLine = (key: string) => ({ [LINE]: key, tabIndex: -1 });

export const findLine = (list: Element, key: string): HTMLElement | null =>
  list.querySelector(`[${LINE}="${CSS.escape(key)}"]`);

/** A line and how far below the upper edge of the list it stands. */
export interface ReadingPlace {
  key: string;
  line: HTMLElement;
  offset: number;
}

/** The same line as it is drawn now: its card may have been made anew. */
export const lineOf = (list: Element, { key, line }: ReadingPlace): HTMLElement | null =>
  line.isConnected && line.getAttribute(LINE) === key ? line : findLine(list, key);

export const offsetOf = (list: Element, line: Element): number =>
  line.getBoundingClientRect().top - list.getBoundingClientRect().top;

/** The line that stands in the middle of a transcript, or null where the element is none. */
export const lineInMiddle = (list: Element): string | null =>
  readingPlace(list, list.querySelectorAll(":scope > div > .ui-transcript-block"), list.clientHeight / 2)
    ?.key ?? null;

/** How much of a line can be seen in its list, from 0 to 1 */
export function shareInView(root: Element | null, key: string): number {
  const line = root && findLine(root, key);
  const list = line?.closest("section")?.getBoundingClientRect();
  if (!line || !list) return 0;
  const { top, bottom, height } = line.getBoundingClientRect();
  const seen = Math.max(0, Math.min(bottom, list.bottom) - Math.max(top, list.top));
  // Fractions of pixels get lost.
  return seen > height - 1 ? 1 : seen / height;
}

/**
 * The first line that is at least partly in view, or below that height of the list. Only the blocks there are measured
 * inside: others are undrawn.
 */
export function readingPlace(list: Element, blocks: ArrayLike<Element>, height = 0): ReadingPlace | null {
  const { top } = list.getBoundingClientRect();
  const endsBelow = (element: Element) => element.getBoundingClientRect().bottom > top + height;
  const first = firstOf(blocks, endsBelow);
  // The rest of a block may be a separator without lines.
  for (const block of [blocks[first], blocks[first + 1]]) {
    if (!block) continue;
    for (
      let row = block.children[firstOf(block.children, endsBelow)];
      row;
      row = row.nextElementSibling ?? undefined
    ) {
      const lines = [...row.querySelectorAll<HTMLElement>(`[${LINE}]`)];
      const line = lines.find(endsBelow);
      const key = line?.getAttribute(LINE);
      if (line && key) return { key, line, offset: offsetOf(list, line) };
    }
  }
  return null;
}

/** Where the elements that hold begin; before it none does. */
export function firstOf(elements: ArrayLike<Element>, holds: (element: Element) => boolean): number {
  let low = 0;
  let high = elements.length;
  while (low < high) {
    const middle = (low + high) >> 1;
    if (holds(elements[middle] as Element)) high = middle;
    else low = middle + 1;
  }
  return low;
}
