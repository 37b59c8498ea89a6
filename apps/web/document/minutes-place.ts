const PLACES = "[data-place], [data-item]";

/** The first line or item of the minutes in view, and how far below the upper edge it stands */
export interface MinutesPlace {
  name: string;
  offset: number;
}

const offsetIn = (box: Element, element: Element): number =>
  element.getBoundingClientRect().top - box.getBoundingClientRect().top;

/** Where somebody reads in what the box scrolls; null while no minutes are in view. */
export function placeIn(box: Element): MinutesPlace | null {
  for (const [name, element] of placesIn(box)) {
    const offset = offsetIn(box, element);
    if (offset >= 0) return { name, offset };
  }
  return null;
}

/** Brings him there again, however the minutes are laid out now. */
export function returnTo({ name, offset }: MinutesPlace, box: Element): void {
  const element = placesIn(box).get(name);
  if (element) box.scrollTop += offsetIn(box, element) - offset;
}

function placesIn(box: Element): ReadonlyMap<string, Element> {
  const places = new Map<string, Element>();
  for (const element of box.querySelectorAll<HTMLElement>(PLACES)) {
    const name = element.dataset.item ?? `line ${element.dataset.place}`;
    // Each part of some minutes counts its lines from the beginning.
    places.set(places.has(name) ? `${name}, ${places.size}` : name, element);
  }
  return places;
}
