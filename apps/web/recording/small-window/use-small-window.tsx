import { type ReactNode, useCallback, useEffect, useRef, useState } from "react";
import { createPortal } from "react-dom";
import { useSelected } from "../../lib/store";
import { BodyLayer } from "../../ui";
import type { LivePage } from "../live-page";
import { CompactSurface } from "./compact-surface";
import { MiniWindowFeed } from "./mini-window-feed";
import { openPipWindow } from "./open-pip-window";

type Place = Window | "page" | null;

/** Nobody closes a window so fast: where it is gone again by then, the platform allows none. */
const REFUSED_MS = 500;

/**
 * The recording in a window of its own. The shell's is the best; without it the platform's has to do, and without that
 * a corner of the page.
 */
export function useSmallWindow(page: LivePage) {
  const [isMiniOpen, setMiniOpen] = useState(false);
  const [place, setPlace] = useState<Place>(null);
  const showMini = useRef(async () => false);

  useEffect(() => {
    if (place !== null && place !== "page") return () => place.close();
  }, [place]);

  const close = useCallback(() => setPlace(null), []);
  // Whoever ended it knows; others should find out why it ended, wherever they look.
  const isOver = useSelected(
    page.recorder.state,
    ({ phase, stopReason }) => phase !== "recording" && (place === "page" || stopReason === "user"),
  );
  useEffect(() => {
    if (isOver) close();
  }, [isOver, close]);
  const open = async () => {
    if (place) return close();
    if (await showMini.current()) return;
    const small = await openPipWindow().catch(() => null);
    setPlace(small ?? "page");
    const openedAt = performance.now();
    small?.addEventListener("pagehide", () => {
      const next = performance.now() - openedAt < REFUSED_MS ? "page" : null;
      setPlace((now) => (now === small ? next : now));
    });
  };

  let surface: ReactNode = null;
  if (place === "page") {
    surface = (
      <BodyLayer>
        <aside className="fixed right-4 bottom-4 z-40 h-80 w-90 overflow-hidden rounded-float bg-surface shadow-pop [--behind-words:var(--color-surface)] max-sm:left-4 max-sm:w-auto">
          <CompactSurface page={page} onClose={close} />
        </aside>
      </BodyLayer>
    );
  } else if (place)
    surface = createPortal(
      <div className="h-dvh">
        <CompactSurface page={page} onClose={close} />
      </div>,
      place.document.body,
    );

  return {
    isOpen: isMiniOpen || place !== null,
    /** The words are shown there, and not twice */
    hasWords: place !== null,
    open: () => void open(),
    close,
    element: (
      <>
        <MiniWindowFeed page={page} opener={showMini} onOpenChange={setMiniOpen} />
        {surface}
      </>
    ),
  };
}

export type SmallWindowControl = Omit<ReturnType<typeof useSmallWindow>, "element">;
