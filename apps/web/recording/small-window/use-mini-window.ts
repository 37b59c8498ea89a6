import { useCallback, useEffect, useLayoutEffect, useRef, useState } from "react";
import { getDesktopBridge } from "../../desktop/bridge";
import { useDesktopCapabilities } from "../../desktop/use-desktop-capabilities";
import {
  createMiniWindowPublisher,
  type MiniCommandHandlers,
  type MiniWindowPublisher,
} from "./create-mini-window-publisher";
import type { MiniPageState } from "./mini-state";

interface MiniWindow {
  available: boolean;
  open: boolean;
  /** Answers false where the page has to show a small window of its own. */
  show(): Promise<boolean>;
}

/** The small window that stays in front of other applications while the live page records. */
export function useMiniWindow(
  sessionId: string | null,
  state: MiniPageState,
  handlers: MiniCommandHandlers,
): MiniWindow {
  const capabilities = useDesktopCapabilities();
  const available = capabilities?.miniWindow === true;
  const [open, setOpen] = useState(false);
  const publisher = useRef<MiniWindowPublisher | null>(null);
  const latest = useRef(handlers);
  useLayoutEffect(() => {
    latest.current = handlers;
  });

  // After every drawing: the publisher sends no more than the window can show.
  useEffect(() => {
    if (open) publisher.current?.publish(state);
  });
  useEffect(
    () => () => {
      publisher.current?.dispose();
      publisher.current = null;
    },
    [],
  );

  const show = useCallback(async () => {
    const bridge = getDesktopBridge();
    if (!available || sessionId === null || !bridge) return false;
    publisher.current ??= createMiniWindowPublisher(bridge, () => latest.current, {
      onClosed: () => setOpen(false),
    });
    const isShown = await publisher.current.show(sessionId);
    if (isShown) setOpen(true);
    return isShown;
  }, [available, sessionId]);
  return { available, open, show };
}
