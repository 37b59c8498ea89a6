/** A key press as the application hears of it. */
export interface KeyPress {
  readonly key: string;
  readonly code: string;
  readonly isAutoRepeat: boolean;
  readonly isComposing: boolean;
  readonly control: boolean;
  readonly shift: boolean;
  readonly alt: boolean;
  readonly meta: boolean;
}

/** A button of the mouse or a finger. */
export interface PointerPress {
  readonly pointer: "mouse" | "touch";
}

/** What a text field needs; every other combination means something to the browser. */
const EDITING = /^(?:[acvxyz]|arrow.*|home|end|backspace|delete|insert|enter|control|shift|alt|meta)$/;

/** As the desk presses them for the application, and hardly ever a user: on the keypad, with Caps Lock. */
const isForBrowser = (event: KeyboardEvent): boolean =>
  event.ctrlKey &&
  event.location === KeyboardEvent.DOM_KEY_LOCATION_NUMPAD &&
  event.getModifierState("CapsLock");

/** Commands of the window, which the application decides about before the page. */
const isWindowCommand = ({ key, ctrlKey, metaKey }: KeyboardEvent) =>
  key === "F5" || ((ctrlKey || metaKey) && /^[rw]$/i.test(key));

const isBrowserCommand = (event: KeyboardEvent): boolean => {
  // Function keys choose a script while Japanese is being typed, and some letters need two modifiers.
  if (event.isComposing || event.getModifierState("AltGraph")) return false;
  const { key, ctrlKey, metaKey, altKey } = event;
  if (/^F\d+$/.test(key) || (altKey && /^Arrow(?:Left|Right)$/.test(key))) return true;
  return (ctrlKey || metaKey || altKey) && !EDITING.test(key.toLowerCase());
};

const pressOf = (event: KeyboardEvent): KeyPress => ({
  key: event.key,
  code: event.code,
  isAutoRepeat: event.repeat,
  isComposing: event.isComposing,
  control: event.ctrlKey,
  shift: event.shiftKey,
  alt: event.altKey,
  meta: event.metaKey,
});

/**
 * The browser's own commands have no place in an application's window. The page may use their keys first, and what it
 * leaves may be a command of the application's menu.
 */
export const suppressBrowserCommands = (left: (event: KeyboardEvent) => void = () => {}): void => {
  window.addEventListener("keydown", (event) => {
    if (!isBrowserCommand(event)) return;
    if (event.isTrusted && !event.defaultPrevented) left(event);
    event.preventDefault();
  });
  window.addEventListener("contextmenu", (event) => event.preventDefault());
};

/** Commands that concern the window go to the application and not to the page. */
export const watchInput = (pressed: (press: KeyPress | PointerPress) => void): void => {
  const capture = { capture: true };
  window.addEventListener(
    "keydown",
    (event) => {
      if (!event.isTrusted) return;
      if (isForBrowser(event)) return event.stopImmediatePropagation();
      if (isWindowCommand(event)) {
        event.preventDefault();
        event.stopImmediatePropagation();
        pressed(pressOf(event));
      } else if (event.key === "Enter" || event.key === " ") {
        pressed(pressOf(event));
      }
    },
    capture,
  );
  const pointed =
    (pointer: PointerPress["pointer"]) =>
    ({ isTrusted, pointerType }: PointerEvent) => {
      if (isTrusted && (pointerType === "touch") === (pointer === "touch")) pressed({ pointer });
    };
  window.addEventListener("pointerdown", pointed("mouse"), capture);
  // Until it is lifted, a finger may be scrolling.
  window.addEventListener("pointerup", pointed("touch"), capture);
  suppressBrowserCommands((event) => pressed(pressOf(event)));
};
