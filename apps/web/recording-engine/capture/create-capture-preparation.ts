import { type BlockingMicCode, captureErrorCode, isBlockingMicError } from "./capture-errors";
import type { CaptureMode, CaptureSourceKind } from "./capture-mode";
import type { CaptureOptions, CaptureSession } from "./capture-session";
import { openCaptureSources } from "./open-capture-sources";

export interface PreparationState {
  ready: boolean;
  busy: boolean;
  /** The code of the last failure, until the next try. */
  error: string | null;
}

const IDLE: PreparationState = { ready: false, busy: false, error: null };

/** Opens the sources before there is a meeting, and hands them over when it begins. */
export function createCapturePreparation(open: typeof openCaptureSources = openCaptureSources) {
  /** The session that is prepared now. */
  const current: { session: CaptureSession | null } = { session: null };
  const listeners = new Set<() => void>();
  let state = IDLE;
  let opening: AbortController | null = null;

  const set = (change: Partial<PreparationState>) => {
    state = { ...state, ...change };
    for (const listener of listeners) listener();
  };
  const isHeld = (session: CaptureSession) => current.session === session;

  function release(): void {
    opening?.abort();
    opening = null;
    current.session?.stop();
    current.session = null;
    set({ ready: false, busy: false });
  }

  /** Null when the session was replaced or given up meanwhile; then its outcome concerns nobody. */
  async function work(session: CaptureSession, change: () => Promise<void>): Promise<true | string | null> {
    set({ error: null, busy: true });
    try {
      await change();
      return isHeld(session) ? true : null;
    } catch (error) {
      return isHeld(session) ? captureErrorCode(error) : null;
    } finally {
      if (isHeld(session)) set({ busy: false });
    }
  }

  const switchTo = async (session: CaptureSession, mode: CaptureMode, options: CaptureOptions) => {
    const outcome = await work(session, () => session.setMode(mode, options));
    if (outcome === true) set({ ready: true });
    return outcome;
  };

  async function prepare(mode: CaptureMode, options: CaptureOptions = {}): Promise<boolean> {
    const held = current.session;
    if (held?.isActive()) {
      const outcome = await switchTo(held, mode, options);
      if (typeof outcome === "string") set({ error: outcome });
      return outcome === true;
    }
    release();
    const attempt = new AbortController();
    const { signal } = attempt;
    opening = attempt;
    set({ error: null, busy: true });
    const onInterrupted = (code: string) => {
      if (signal.aborted) return;
      release();
      set({ error: code });
    };
    try {
      const session = await open(mode, { ...options, signal, onInterrupted });
      if (signal.aborted) {
        session.stop();
        return false;
      }
      if (!session.isActive()) {
        session.stop();
        throw new Error("source_ended");
      }
      current.session = session;
      set({ ready: true });
      return true;
    } catch (error) {
      if (!signal.aborted) set({ error: captureErrorCode(error) });
      return false;
    } finally {
      if (opening === attempt) set({ busy: false });
    }
  }

  /**
   * For online meetings. Without any microphone the computer's sound is still worth recording: then the answer is the
   * reason, for the member to know.
   */
  async function prepareOnline(options: CaptureOptions = {}): Promise<boolean | BlockingMicCode> {
    const session = current.session;
    if (!session?.isActive() || !session.connectionStatus.display) {
      let reason: BlockingMicCode | undefined;
      const onMicUnavailable = (code: BlockingMicCode) => {
        reason = code;
      };
      const isReady = await prepare("pc-and-mic", { ...options, onMicUnavailable });
      return isReady && (reason ?? true);
    }
    const outcome = await switchTo(session, "pc-and-mic", options);
    if (outcome === true || outcome === null) return outcome === true;
    if (isBlockingMicError(outcome)) {
      const remains = session.mode === "pc-only" || (await switchTo(session, "pc-only", options)) === true;
      if (remains && isHeld(session)) return outcome;
    }
    if (isHeld(session)) set({ error: outcome });
    return false;
  }

  async function connectSource(
    kind: CaptureSourceKind,
    mode: CaptureMode,
    options: CaptureOptions = {},
  ): Promise<boolean> {
    const session = current.session;
    if (!session) return prepare(mode, { ...options, retainedSource: kind });
    const outcome = await work(session, () => session.connectSource(kind, options));
    if (outcome === true) set({ ready: session.isActive() });
    else if (outcome !== null) set({ error: outcome });
    return outcome === true;
  }

  /** From now on the caller has to stop the session. */
  function take(): CaptureSession | null {
    const session = current.session;
    if (!session?.isActive()) {
      release();
      return null;
    }
    current.session = null;
    opening = null;
    return session;
  }

  return {
    getState: () => state,
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
    current,
    prepare,
    prepareOnline,
    connectSource,
    take,
    release,
  };
}
