/** Dialogs begin below it. */
const ROOM = "--notices-room";
const GAP_PX = 8;

const lists = new Set<Element>();

function measure(): void {
  const ends = [...lists]
    .filter((list) => list.childElementCount > 0)
    .map((list) => list.getBoundingClientRect().bottom);
  const { style } = document.documentElement;
  if (ends.length === 0) style.removeProperty(ROOM);
  else style.setProperty(ROOM, `${Math.max(...ends) + GAP_PX}px`);
}

/** Nothing that is being read or typed in a dialog disappears under a list of notices. Returns how to end that. */
export function keepRoomFor(list: Element): () => void {
  const observer = new ResizeObserver(measure);
  lists.add(list);
  observer.observe(list);
  return () => {
    observer.disconnect();
    lists.delete(list);
    measure();
  };
}
