import type { DesktopBridge } from "@rurove/desktop-contract/bridge";
import {
  type DesktopCloseRequest,
  type DesktopPowerEvent,
  isDesktopCloseRequest,
  isDesktopPowerEvent,
} from "@rurove/desktop-contract/lifecycle";
import { isDesktopResult, isVoid } from "@rurove/desktop-contract/result";
import { subscribeSafely } from "./subscribe-safely";

export const MAX_REMEMBERED_CLOSE_REQUESTS = 128;

export interface DesktopLifecycleHandlers {
  /** Whether the page may be closed; anything but "allow" keeps it. */
  requestClose(action: DesktopCloseRequest["action"]): Promise<unknown>;
  /** The answer did not reach the shell, so the page stays. */
  closeFailed?(): void;
}

/** Answers the shell's close requests, one at a time, and hands on its power events in their order. */
export function watchDesktopLifecycle(
  bridge: DesktopBridge,
  handlers: DesktopLifecycleHandlers,
  onPower?: (event: DesktopPowerEvent) => unknown,
): () => void {
  let active = true;
  let deciding = false;
  let waiting: DesktopCloseRequest | null = null;
  let lastPower = 0;
  /** In the order they came; the shell repeats a request that it thinks was lost. */
  const seen = new Set<string>();
  const settled: string[] = [];

  const remember = (id: string) => {
    settled.push(id);
    if (settled.length > MAX_REMEMBERED_CLOSE_REQUESTS) seen.delete(settled.shift() as string);
  };

  async function decideNext(): Promise<void> {
    if (deciding || waiting === null) return;
    const { id, action } = waiting;
    waiting = null;
    deciding = true;
    const decision = (await attempt(() => handlers.requestClose(action))) === "allow" ? "allow" : "cancel";
    deciding = false;
    remember(id);
    if (!active) return;
    void answer(id, decision);
    void decideNext();
  }

  async function answer(id: string, decision: "allow" | "cancel"): Promise<void> {
    const result = await attempt(() => bridge.resolveClose({ id, decision }));
    if (active && !(isDesktopResult(result, isVoid) && result.ok)) handlers.closeFailed?.();
  }

  const endCloseRequests = subscribeSafely(() =>
    bridge.onCloseRequest((request) => {
      if (!active || !isDesktopCloseRequest(request) || seen.has(request.id)) return;
      seen.add(request.id);
      if (waiting !== null) remember(waiting.id);
      waiting = request;
      void decideNext();
    }),
  );
  const endPowerEvents = subscribeSafely(
    () =>
      onPower &&
      bridge.onPowerEvent((event) => {
        if (!active || !isDesktopPowerEvent(event) || event.sequence <= lastPower) return;
        lastPower = event.sequence;
        void attempt(() => onPower(event));
      }),
  );

  return () => {
    if (!active) return;
    active = false;
    endCloseRequests();
    endPowerEvents();
  };
}

async function attempt<T>(action: () => T | Promise<T>): Promise<T | undefined> {
  try {
    return await action();
  } catch {
    return undefined;
  }
}
