import type { Button } from "./find-buttons";

export interface Point {
  x: number;
  y: number;
}

export interface Move {
  before: Button;
  now: Button;
}

/** Parts of a pixel don't count. */
const holds = (outer: DOMRect, inner: DOMRect) =>
  outer.left - inner.left < 1 &&
  outer.top - inner.top < 1 &&
  inner.right - outer.right < 1 &&
  inner.bottom - outer.bottom < 1;

/** What grows or shrinks where it stands is still found there. */
const isInPlace = (before: DOMRect, after: DOMRect) => holds(before, after) || holds(after, before);

export const isAt = ({ left, right, top, bottom }: DOMRect, { x, y }: Point) =>
  left <= x && x < right && top <= y && y < bottom;

const middleOf = ({ x, y, width, height }: DOMRect): Point => ({ x: x + width / 2, y: y + height / 2 });

/** By name, without those that share theirs. */
const singles = (buttons: Button[]): Map<string, Button> => {
  const byName = new Map(buttons.map((button) => [button.name, button]));
  for (const button of buttons) if (byName.get(button.name) !== button) byName.delete(button.name);
  return byName;
};

/**
 * Those that stand elsewhere than before. For a reader the only "Save" of a page stays the same, whatever element it is;
 * among several of one name only the element tells.
 */
export const findMoves = (known: Map<Element, Button>, buttons: Button[]): Move[] => {
  const namesBefore = singles([...known.values()]);
  const namesNow = singles(buttons);
  return buttons.flatMap((now) => {
    const namesake = namesNow.has(now.name) ? namesBefore.get(now.name) : undefined;
    const before = namesake?.page === now.page ? namesake : known.get(now.element);
    return before?.isInReach && !isInPlace(before.box, now.box) ? [{ before, now }] : [];
  });
};

const isNested = (a: Element, b: Element) => a !== b && (a.contains(b) || b.contains(a));

export const describeMove = ({ before, now }: Move, known: Map<Element, Button>): string => {
  const there = [...known.values()].find(
    (other) =>
      other !== before &&
      other.isInReach &&
      !isNested(other.element, now.element) &&
      isAt(now.box, middleOf(other.box)),
  );
  const [from, to] = [before.box, now.box].map(({ x, y }) => `${Math.round(x)},${Math.round(y)}`);
  const renamed = before.name === now.name ? "" : `, before ${before.name}`;
  return `${now.name}${renamed}, ${from} → ${to}${there ? `, where ${there.name} was` : ""}`;
};
