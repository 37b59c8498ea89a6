/**
 * Calls back when the window changes its size or something scrolls that holds the anchor. Other scrolling leaves it
 * where it is: a transcript that follows its speaker scrolls all the time. Returns how to stop.
 */
export function onAnchorMoved(anchor: Element, callback: () => void): () => void {
  const view = anchor.ownerDocument.defaultView ?? window;
  const onScroll = ({ target }: Event) => {
    if ((target as Node).contains(anchor)) callback();
  };
  view.addEventListener("resize", callback);
  view.addEventListener("scroll", onScroll, true);
  return () => {
    view.removeEventListener("resize", callback);
    view.removeEventListener("scroll", onScroll, true);
  };
}
