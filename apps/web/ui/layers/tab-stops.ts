const REACHABLE = 'a[href], button, input, select, textarea, [tabindex="0"]';

/** What Tab reaches inside an element, in document order. */
export function tabStops(root: Element, { textAreas = true } = {}): HTMLElement[] {
  return [...root.querySelectorAll<HTMLElement>(REACHABLE)].filter(
    (element) =>
      !element.matches(':disabled, [tabindex="-1"]') &&
      (textAreas || element.tagName !== "TEXTAREA") &&
      isShown(element),
  );
}

/**
 * Lets the browser move the focus between the stops and turns it round at both ends. Those of `beyond`, which stand
 * elsewhere on the page, come between the last one and the first.
 */
export function keepTabInside(
  event: Pick<KeyboardEvent, "shiftKey" | "preventDefault">,
  root: HTMLElement,
  stops = tabStops(root),
  beyond: HTMLElement[] = [],
): void {
  const active = root.ownerDocument.activeElement ?? root;
  const isBeyond = beyond.some((stop) => stop === active);
  const ahead = event.shiftKey ? Node.DOCUMENT_POSITION_PRECEDING : Node.DOCUMENT_POSITION_FOLLOWING;
  const hasNext = (isBeyond ? beyond : stops).some(
    (stop) => active.compareDocumentPosition(stop) & ahead && !isSameRadioGroup(active, stop),
  );
  const isInside = root.contains(active);
  // From the page behind, where it falls when its control goes, the browser would go on there.
  if (hasNext && (isInside || isBeyond)) return;
  event.preventDefault();
  const next = isInside && beyond.length > 0 ? beyond : stops;
  (next.at(event.shiftKey ? -1 : 0) ?? root).focus();
}

/** Layout decides; a document without layout shows everything. */
const isShown = (element: HTMLElement) => element.checkVisibility?.({ visibilityProperty: true }) ?? true;

/** The arrow keys move within a group of radio buttons; Tab leaves it. */
const isSameRadioGroup = (a: Element, b: Element) =>
  a instanceof HTMLInputElement &&
  b instanceof HTMLInputElement &&
  a.type === "radio" &&
  b.type === "radio" &&
  a.name === b.name;
