import { tabStops } from "./tab-stops";

/**
 * Returns how to give the focus back to an element. By then it may have gone, with its row or its whole list: the
 * control before the gap takes its place, so that Tab goes on from there and not from the top of the page. Another page
 * knows itself where it begins.
 */
export function rememberFocus(element: Element | null): () => void {
  const { hash } = location;
  const way: { node: Element; next: Element | null }[] = [];
  for (let node = element; node; node = node.parentElement) way.push({ node, next: node.nextElementSibling });

  const controlAtGap = (): HTMLElement | undefined => {
    for (const [index, { node }] of way.entries()) {
      const next = way[index - 1]?.next;
      const stops = node.isConnected ? tabStops(node) : [];
      const before = next?.isConnected ? stops.filter((stop) => isBefore(stop, next)) : stops;
      const nearest = before.at(-1) ?? stops[0];
      if (nearest) return nearest;
    }
  };

  return () => {
    if (element?.isConnected) (element as HTMLElement).focus();
    else
      queueMicrotask(() => {
        // What has taken its place may have taken the focus too, or another dialog that has gone at once.
        if (document.activeElement === document.body && location.hash === hash) controlAtGap()?.focus();
      });
  };
}

const isBefore = (element: Element, other: Element): boolean =>
  (other.compareDocumentPosition(element) & Node.DOCUMENT_POSITION_PRECEDING) !== 0;
