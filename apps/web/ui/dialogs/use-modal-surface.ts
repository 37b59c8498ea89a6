import {
  type FocusEvent,
  type KeyboardEvent as ReactKeyboardEvent,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { escapeTopLayer, isEscape, isTopLayer, openLayer, takeLayerOrder } from "../layers/open-layers";
import { rememberFocus } from "../layers/remember-focus";
import { keepTabInside, tabStops } from "../layers/tab-stops";
import { toastStops } from "../notices/toast-host";

export interface ModalSurfaceProps {
  /** Refuses every way of closing while something that was started here runs */
  busy?: boolean;
  onClose: () => void;
  /** Gets the focus at the end, instead of the element that had it before */
  returnFocus?: HTMLElement | null;
  /** A surface with several views looks for the marked element again when it changes */
  view?: string | number;
}

export interface ModalSurfaceOptions extends ModalSurfaceProps {
  /** Without a marked element the focus starts on the first control instead of the surface */
  focusFirstControl?: boolean;
  /** Whether Tab visits text areas */
  textAreas?: boolean;
}

/** Keeps the focus inside a modal surface, gives it back at the end, and closes the surface on Escape. */
export function useModalSurface({
  busy = false,
  onClose,
  returnFocus,
  focusFirstControl = false,
  textAreas = true,
  view,
}: ModalSurfaceOptions) {
  const surface = useRef<HTMLDivElement>(null);
  const [order] = useState(takeLayerOrder);
  // Read while rendering: once the surface is on the page, something in it may have taken the focus.
  const [opener] = useState(() => document.activeElement);

  const close = () => {
    if (!busy) onClose();
  };
  const closeLatest = useEffectEvent(close);

  const keepTab = (event: Pick<KeyboardEvent, "shiftKey" | "preventDefault">) => {
    if (!surface.current) return;
    offerScrolling(surface.current);
    keepTabInside(event, surface.current, tabStops(surface.current, { textAreas }), toastStops());
  };
  const keepTabLatest = useEffectEvent(keepTab);

  const focusStart = useEffectEvent(() => {
    // A dialog that opens together with one inside it leaves the focus to that.
    if (!isTopLayer(order)) return;
    const box = surface.current;
    const marked = box?.querySelector<HTMLElement>("[data-autofocus]:not(:disabled)");
    const first = box && focusFirstControl ? tabStops(box, { textAreas })[0] : null;
    (marked ?? first ?? box)?.focus();
  });

  // A menu that it was opened from has gone by now, and has given the focus back to its button.
  const rememberOpener = useEffectEvent(() =>
    rememberFocus(returnFocus ?? (opener?.isConnected ? opener : document.activeElement)),
  );
  const focusEnd = useEffectEvent((focusOpener: () => void) => {
    if (returnFocus?.isConnected) returnFocus.focus();
    else focusOpener();
  });

  useLayoutEffect(
    () =>
      openLayer(
        {
          order,
          isModal: true,
          elements: () => [surface.current],
          onEscape: () => closeLatest(),
          onStrayTab: (event) => keepTabLatest(event),
        },
        document,
      ),
    [order],
  );

  useEffect(() => {
    const focusOpener = rememberOpener();
    return () => focusEnd(focusOpener);
  }, []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another view is another start
  useEffect(() => focusStart(), [view]);

  // A control that is disabled while something works loses the focus, and the next Tab would start on the page behind.
  // Afterwards it gets it back: whoever corrects a refused name goes on typing.
  const lastControl = useRef<HTMLElement>(null);
  useEffect(() => {
    const active = document.activeElement;
    const isLost = active === document.body || active === surface.current || active?.matches(":disabled");
    if (!isLost) return;
    const control = busy ? null : lastControl.current;
    (control?.isConnected && !control.matches(":disabled") ? control : surface.current)?.focus();
  }, [busy]);
  const onFocus = ({ target }: FocusEvent<HTMLElement>) => {
    if (target !== surface.current && surface.current?.contains(target)) lastControl.current = target;
  };

  const onKeyDown = (event: ReactKeyboardEvent) => {
    // Keys of a menu or dialog that was opened from here arrive too, since they climb the component tree.
    if (!surface.current?.contains(event.target as Node)) return;
    if (isEscape(event.nativeEvent)) escapeTopLayer(event);
    else if (event.key === "Tab") keepTab(event);
  };

  return {
    close,
    surfaceProps: {
      ref: surface,
      tabIndex: -1,
      "aria-modal": true,
      "aria-busy": busy,
      onFocus,
      onKeyDown,
    },
  };
}

/** A body that scrolls is a stop of its own: no control may follow its text, and then nothing else would move it. */
function offerScrolling(surface: HTMLElement): void {
  for (const body of surface.querySelectorAll<HTMLElement>("[data-surface-body]"))
    body.tabIndex = body.scrollHeight > body.clientHeight ? 0 : -1;
}
