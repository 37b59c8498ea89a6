import { describeMove, findMoves, isAt, type Point } from "./compare-buttons";
import { type Button, findButtons, fingerprint } from "./find-buttons";

/** Going to another page is one, too: what its address alone changes was asked for. */
const TOUCHES = [
  "pointerdown",
  "pointerup",
  "click",
  "keydown",
  "keyup",
  "input",
  "focusin",
  "hashchange",
  "popstate",
];
/** They go on for a while, until the page stands still again. */
const RESHAPING = ["resize", "pointermove"];

const pageNow = () => location.pathname + location.hash.split("?")[0];

/** Runs in the page, from now until `end`. What counts as a movement stands in `moved-buttons.ts`. */
export const watchButtons = () => {
  const moved: string[] = [];
  /** Where everything was when it was last looked at, and what has gone since the last touch. */
  let known = new Map<Element, Button>();
  let touchedAt = performance.now();
  let isTouching = false;
  let pointer: Point | null = null;
  let isReshaping = false;

  /** Each belongs to the page that it first stood on: the old one is still shown while the next one loads. */
  const look = (): Button[] => {
    const page = pageNow();
    return findButtons(page).map((button) => ({ ...button, page: known.get(button.element)?.page ?? page }));
  };
  const byElement = (buttons: Button[]) => buttons.map((button) => [button.element, button] as const);

  const judge = () => {
    const buttons = look();
    const when = `${((performance.now() - touchedAt) / 1000).toFixed(1)} s`;
    for (const move of findMoves(known, buttons))
      if (!isReshaping && move.before.scrolled === move.now.scrolled)
        moved.push(`${when}: ${describeMove(move, known)}`);
    isReshaping = false;
    const names = new Set(buttons.map(({ name }) => name));
    const gone = [...known.values()].filter(({ name, page }) => page === pageNow() && !names.has(name));
    known = new Map([...byElement(gone), ...byElement(buttons)]);
  };

  const acceptTouch = () => {
    const buttons = look();
    const at = pointer;
    if (at)
      for (const move of findMoves(known, buttons))
        if (isAt(move.before.box, at) || isAt(move.now.box, at))
          moved.push(`under the pointer: ${describeMove(move, known)}`);
    known = new Map(byElement(buttons));
    touchedAt = performance.now();
    isTouching = false;
    pointer = null;
  };

  const touch = (event: Event) => {
    if (!isTouching) {
      judge();
      isTouching = true;
      // Comes after all handlers of the event and what they have rendered, and before anything that they put off.
      void scheduler.postTask(acceptTouch, { priority: "user-blocking" });
    }
    if (/^pointer/.test(event.type)) {
      const { clientX: x, clientY: y } = event as PointerEvent;
      pointer = { x, y };
    }
  };
  const reshape = (event: Event) => {
    isReshaping ||= event.type === "resize" || (event as PointerEvent).buttons > 0;
  };
  const listening = new AbortController();
  const options = { capture: true, passive: true, signal: listening.signal };
  for (const type of TOUCHES) addEventListener(type, touch, options);
  for (const type of RESHAPING) addEventListener(type, reshape, options);

  let [last, judged] = ["", ""];
  let isLooking = false;
  const lookAgain = () => {
    const now = fingerprint();
    // What changes from frame to frame isn't there yet.
    isLooking = now !== last;
    last = now;
    if (isLooking) requestAnimationFrame(lookAgain);
    else if (now !== judged && !isTouching) {
      judge();
      judged = now;
    }
  };
  // What moves without a change to the document, as below an image that has arrived, is found with the next one.
  const changes = new MutationObserver(() => {
    if (!isLooking) requestAnimationFrame(lookAgain);
    isLooking = true;
  });
  changes.observe(document, { subtree: true, childList: true, characterData: true, attributes: true });
  judge();

  return {
    end(): string[] {
      judge();
      changes.disconnect();
      listening.abort();
      return moved;
    },
  };
};
