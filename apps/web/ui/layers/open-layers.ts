import { isComposing } from "../../lib/is-composing";
import { keepSecondPress } from "./second-press";

/**
 * Everything that floats above the page and can be dismissed, in the order of opening. Only the top one answers
 * Escape and presses outside. Components nest in another order than elements do (a menu of a dialog stands in the
 * body), so neither the order of events nor that of listeners would tell which one is on top.
 */
export interface OpenLayer {
  /** From takeLayerOrder, at the first rendering */
  order: number;
  /** The elements that belong to it, its trigger included */
  elements: () => (Element | null)[];
  onEscape: () => void;
  /** The page behind can neither be pressed nor read. */
  isModal?: boolean;
  /** Without it presses outside are left to the layer's own veil */
  onPressOutside?: () => void;
  /** Tab while nothing has the focus, for layers that must not lose it to the page behind */
  onStrayTab?: (event: KeyboardEvent) => void;
}

const layers: OpenLayer[] = [];
const listeners = new Set<() => void>();
let lastOrder = 0;
const watched = new WeakSet<Document>();
/** Presses that have already closed something */
const spentPresses = new WeakSet<Event>();

/** Owners render before what they open, while their effects run after it: so the place is taken while rendering. */
export const takeLayerOrder = (): number => {
  lastOrder += 1;
  return lastOrder;
};

/** Returns how to take the layer away again. */
export function openLayer(layer: OpenLayer, document: Document): () => void {
  layers.push(layer);
  layers.sort((a, b) => a.order - b.order);
  watch(document);
  tellListeners();
  return () => {
    layers.splice(layers.indexOf(layer), 1);
    tellListeners();
  };
}

function tellListeners(): void {
  for (const listener of [...listeners]) listener();
}

export function subscribeLayers(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** Whether a dialog or the like shuts out the page behind it; one that contains `own` doesn't count. */
export const isPageCovered = (own?: string): boolean =>
  layers.some(
    ({ isModal, elements }) => isModal && !(own && elements().some((element) => element?.querySelector(own))),
  );

/** What shuts out everything below it, if anything does */
export const topModal = (): OpenLayer | undefined => layers.findLast(({ isModal }) => isModal);

export const isTopLayer = (order: number): boolean => layers.at(-1)?.order === order;

/** For the key handlers of layers, and for keys that none of them saw. A held key closes one layer only. */
export function escapeTopLayer(
  event: Pick<KeyboardEvent, "preventDefault" | "stopPropagation" | "repeat">,
): void {
  event.preventDefault();
  event.stopPropagation();
  if (!event.repeat) layers.at(-1)?.onEscape();
}

/** For Tab where nothing holds it: it goes on in what lies on top. */
export const tabIntoTopLayer = (event: KeyboardEvent): void => layers.at(-1)?.onStrayTab?.(event);

/** For a dialog that a key opens from anywhere: menus and the like close, as if somebody had pressed beside them. */
export function closeFloatingLayers(): void {
  for (const layer of layers.toReversed()) {
    if (!layer.onPressOutside) return;
    layer.onPressOutside();
  }
}

export const isSpentPress = (event: Event): boolean => spentPresses.has(event);

/** Input methods use Escape for themselves. */
export const isEscape = (event: KeyboardEvent): boolean => event.key === "Escape" && !isComposing(event);

function watch(document: Document): void {
  if (watched.has(document)) return;
  watched.add(document);
  keepSecondPress(document, () => layers.at(-1));
  document.addEventListener("mousedown", closeOnPressOutside, true);
  document.addEventListener("keydown", (event) => {
    if (layers.length === 0) return;
    if (isEscape(event)) escapeTopLayer(event);
    else if (event.key === "Tab" && event.target === document.body) tabIntoTopLayer(event);
  });
}

function closeOnPressOutside(event: MouseEvent): void {
  const top = layers.at(-1);
  if (!top?.onPressOutside) return;
  if (top.elements().some((element) => element?.contains(event.target as Node))) return;
  spentPresses.add(event);
  top.onPressOutside();
}

// Before anything opens: presses are watched from the first.
if (typeof document !== "undefined") watch(document);
