import { tabStops } from "./tab-stops";

/**
 * Returns how to give the focus back to an element. By then it may have gone, with its row or its whole list: the
 * control before the gap takes its place, so that Tab goes on from there and not from the top of the page. What has only
 * moved, as a row into another group, is found by its `id`. Another page knows itself where it begins.
 */
export function rememberFocus(element: Element | null): () => void {
  const { hash } = location;
  const way: { node: Element; previous: Element | null; next: Element | null }[] = [];
  // What floats stands in the body itself: its neighbours there have nothing to do with it.
  for (let node = element; node && node !== node.ownerDocument.body; node = node.parentElement)
    way.push({ node, previous: node.previousElementSibling, next: node.nextElementSibling });

  const controlAtGap = (): HTMLElement | undefined => {
    for (const [index, { node }] of way.entries()) {
      const stops = node.isConnected ? tabStops(node) : [];
      const { previous, next } = way[index - 1] ?? {};
      // What has come in its place begins at the top: a new list isn't entered at its end.
      const before = stops.filter((stop) =>
        previous === null || previous?.isConnected
          ? previous && (previous.contains(stop) || isBefore(stop, previous))
          : !next?.isConnected || isBefore(stop, next),
      );
      const nearest = before.at(-1) ?? stops[0];
      if (nearest) return nearest;
    }
  };

  const moved = () => (element?.id ? document.getElementById(element.id) : null);

  return () => {
    if (element?.isConnected) (element as HTMLElement).focus();
    else
      queueMicrotask(() => {
        // What has taken its place may have taken the focus too, or another dialog that has gone at once.
        if (document.activeElement === document.body && location.hash === hash)
          (moved() ?? controlAtGap())?.focus();
      });
  };
}

const isBefore = (element: Element, other: Element): boolean =>
  (other.compareDocumentPosition(element) & Node.DOCUMENT_POSITION_PRECEDING) !== 0;
