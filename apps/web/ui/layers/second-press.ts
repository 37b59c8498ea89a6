/** What a press meets */
interface Pressed {
  /** Its control, or else the bare element */
  element: Element;
  isControl: boolean;
  /** What the control would do */
  offer: string;
  layer: unknown;
}

const CONTROLS = "a, button, input, select, textarea, [role=button], [role=option], [role=menuitem]";

const controlAt = (element: Element): Element | null =>
  element.closest("label")?.control ?? element.closest(CONTROLS);

/** Its words, and whether it would open or close. Figures may change in between, like the speed of a player. */
const offerOf = (control: Element): string =>
  (control.ariaLabel ?? control.textContent ?? "").replace(/[\d.,:%]+/g, "") + control.ariaExpanded;

const isMeant = (now: Pressed, first: Pressed): boolean => {
  // Its tip may have come or gone meanwhile.
  if (first.isControl) return now.element === first.element && now.offer === first.offer;
  // Words are marked with a double click, and somebody who has missed a button by a hair presses again.
  return now.layer === first.layer && (!now.isControl || first.element.isConnected);
};

/**
 * Whoever presses twice means what was there the first time. What that press has opened, uncovered, moved or renamed lies
 * under the pointer by now, and must neither be pressed nor take the focus or mark its words.
 */
export function keepSecondPress(document: Document, topLayer: () => unknown): void {
  let first: Pressed | undefined;
  const pressedBy = ({ target }: MouseEvent): Pressed => {
    const control = controlAt(target as Element);
    return {
      element: control ?? (target as Element),
      isControl: control !== null,
      offer: control ? offerOf(control) : "",
      layer: topLayer(),
    };
  };
  const check = (event: MouseEvent) => {
    if (event.detail <= 1) {
      // A press may close what is open on its way; only then does the click say what was there.
      first = event.type === "click" ? pressedBy(event) : undefined;
    } else if (first && !isMeant(pressedBy(event), first)) {
      event.preventDefault();
      event.stopImmediatePropagation();
    }
  };
  for (const type of ["mousedown", "click", "dblclick"] as const)
    document.addEventListener(type, check, true);
  // A key that is held a moment too long would answer the question that it has just opened.
  document.addEventListener(
    "keydown",
    (event) => {
      const isPress = event.key === "Enter" || event.key === " ";
      if (event.repeat && isPress && (event.target as Element).closest("a, button")) event.preventDefault();
    },
    true,
  );
}
