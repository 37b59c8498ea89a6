import type { DesktopBridge } from "@rurove/desktop-contract/bridge";
import {
  type DesktopMiniCommandRequest,
  type DesktopMiniContext,
  isDesktopMiniCommandRequest,
} from "@rurove/desktop-contract/mini-window";
import {
  type DesktopResult,
  desktopError,
  type ErrorCode,
  isDesktopResult,
  isVoid,
} from "@rurove/desktop-contract/result";
import { buildMiniState, type MiniPageState } from "./mini-state";

const MINI_UPDATE_INTERVAL_MS = 500;

/** The shell answers with these when it has dropped the window. */
const WINDOW_IS_GONE: readonly ErrorCode[] = [
  "session_stale",
  "invalid_state",
  "capability_unavailable",
  "untrusted_sender",
];

/** Each may answer false: what is asked doesn't apply now. */
export interface MiniCommandHandlers {
  pause(): unknown;
  resume(): unknown;
  stop(): unknown;
  extendSilence(): unknown;
  extendPause(): unknown;
  confirmPresence(): unknown;
}

interface MiniWindowPublisherOptions {
  /** The shell has dropped the window. */
  onClosed?: () => void;
  randomUUID?: () => string;
  setTimer?: (callback: () => void, delay: number) => unknown;
  clearTimer?: (timer: unknown) => void;
  now?: () => number;
}

export type MiniWindowPublisher = ReturnType<typeof createMiniWindowPublisher>;

/** Opens the small window, tells it what the recording does, and answers its buttons. */
export function createMiniWindowPublisher(
  bridge: Pick<DesktopBridge, "showMini" | "updateMini" | "onMiniCommand" | "resolveMiniCommand">,
  handlers: () => MiniCommandHandlers,
  {
    onClosed,
    randomUUID = () => crypto.randomUUID(),
    setTimer = (callback, delay) => setTimeout(callback, delay),
    clearTimer = (timer) => clearTimeout(timer as ReturnType<typeof setTimeout>),
    now = () => performance.now(),
  }: MiniWindowPublisherOptions = {},
) {
  let context: DesktopMiniContext | null = null;
  let revision = 0;
  let newest: MiniPageState | null = null;
  let sentAt = Number.NEGATIVE_INFINITY;
  let timer: unknown = null;
  let isWorking = false;
  let isDisposed = false;
  let unsubscribe: (() => void) | null = null;

  function stopTimer(): void {
    if (timer !== null) clearTimer(timer);
    timer = null;
  }

  function send(): void {
    timer = null;
    if (!context || !newest || isDisposed) return;
    const sentWith = context;
    revision += 1;
    sentAt = now();
    const snapshot = buildMiniState(context, revision, newest);
    if (!snapshot) return;
    void attempt(() => bridge.updateMini(snapshot)).then((result) => {
      if (!result || result.ok || context !== sentWith) return;
      if (!WINDOW_IS_GONE.includes(result.error.code)) return;
      context = null;
      newest = null;
      stopTimer();
      if (!isDisposed) onClosed?.();
    });
  }

  function publish(state: MiniPageState): void {
    newest = state;
    if (!context || isDisposed || timer !== null) return;
    const wait = sentAt + MINI_UPDATE_INTERVAL_MS - now();
    if (wait <= 0) send();
    else timer = setTimer(send, wait);
  }

  async function run({ command }: DesktopMiniCommandRequest): Promise<DesktopResult<null>> {
    const page = handlers();
    const work = {
      pause: () => page.pause(),
      resume: () => page.resume(),
      "extend-silence": () => page.extendSilence(),
      "extend-pause": () => page.extendPause(),
      "confirm-presence": () => page.confirmPresence(),
    };
    if (command === "stop") {
      // Saving takes its time; the window shows how it goes.
      void attempt(async () => page.stop());
      return { ok: true, value: null };
    }
    if (!(command in work)) return desktopError("invalid_state");
    try {
      const answer = await work[command as keyof typeof work]();
      return answer === false ? desktopError("invalid_state") : { ok: true, value: null };
    } catch {
      return desktopError("internal_error");
    }
  }

  async function onCommand(request: unknown): Promise<void> {
    if (isDisposed || !isDesktopMiniCommandRequest(request)) return;
    const { sessionId, generation, id } = request;
    if (sessionId !== context?.sessionId || generation !== context.generation) return;
    let result: DesktopResult<null>;
    if (isWorking) result = desktopError("operation_busy");
    else {
      isWorking = true;
      result = await run(request);
      isWorking = false;
    }
    if (!isDisposed) void attempt(() => bridge.resolveMiniCommand({ sessionId, generation, id, result }));
  }

  function subscribe(): void {
    if (unsubscribe) return;
    try {
      const end = bridge.onMiniCommand((request) => void onCommand(request));
      unsubscribe = typeof end === "function" ? end : null;
    } catch {
      // The window shows the recording all the same; the next opening tries again.
    }
  }

  return {
    get open(): boolean {
      return context !== null;
    },
    /** Opens the window or brings it to the front. */
    async show(sessionId: string): Promise<boolean> {
      if (isDisposed) return false;
      const wanted = context?.sessionId === sessionId ? context : { sessionId, generation: randomUUID() };
      const result = await attempt(() => bridge.showMini(wanted));
      if (!result?.ok || isDisposed) return false;
      if (context !== wanted) {
        context = wanted;
        revision = 0;
        sentAt = Number.NEGATIVE_INFINITY;
      }
      subscribe();
      if (newest) publish(newest);
      return true;
    },
    publish,
    dispose(): void {
      isDisposed = true;
      context = null;
      stopTimer();
      try {
        unsubscribe?.();
      } catch {
        // The page is going.
      }
    },
  };
}

/** Null when there was no answer, or none that can be understood. */
async function attempt(call: () => Promise<unknown>): Promise<DesktopResult<null> | null> {
  try {
    const result = await call();
    return isDesktopResult(result, isVoid) ? result : null;
  } catch {
    return null;
  }
}
