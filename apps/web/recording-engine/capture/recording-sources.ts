import { captureErrorCode, isBlockingMicError } from "./capture-errors";
import type { CaptureMode, CaptureSourceKind } from "./capture-mode";
import type { CaptureOptions, CaptureSession, ConnectionStatus, MicOptions } from "./capture-session";
import type { openCaptureSources } from "./open-capture-sources";

const NOT_CONNECTED: ConnectionStatus = { display: false, mic: false };

interface Given extends MicOptions {
  mode: CaptureMode;
  preparedCapture?: CaptureSession;
}

interface Handlers extends Required<Pick<CaptureOptions, "onInterrupted" | "onSourceMuted">> {
  /** The recording goes on without it. */
  onMicUnavailable(code: string): void;
}

/** What one recording listens to: opened when it is needed, let go and opened anew in the same way. */
export function createRecordingSources(
  { mode, preparedCapture, micDeviceId, micProcessing, onMicDeviceMissing }: Given,
  openSources: typeof openCaptureSources,
  { onMicUnavailable, ...handlers }: Handlers,
) {
  let mic: MicOptions = { micDeviceId, micProcessing, onMicDeviceMissing };
  let session: CaptureSession | null = null;
  let opening = new AbortController();
  let endStatus = () => {};
  const listeners = new Set<(status: ConnectionStatus) => void>();

  function adopt(next: CaptureSession | null): void {
    endStatus();
    session = next;
    const tell = (status: ConnectionStatus) => {
      for (const listener of [...listeners]) listener(status);
    };
    endStatus = next?.subscribeConnectionStatus(tell) ?? (() => {});
    if (!next) tell(NOT_CONNECTED);
  }

  /**
   * The microphone first: it is there at once, while the computer's sound may take many seconds. With one of the two
   * missing, the other side of the meeting is still worth hearing.
   */
  async function openBoth(options: CaptureOptions, onFirst: (first: CaptureSession) => void) {
    const openOne = (kind: CaptureSourceKind) => openSources(mode, { ...options, retainedSource: kind });
    let micFailure: unknown;
    const withMic = await openOne("mic").catch((error: unknown) => {
      micFailure = error;
    });
    options.signal?.throwIfAborted();
    if (withMic) {
      onFirst(withMic);
      // The page sees that it can't be heard.
      await withMic.connectSource("display", mic).catch(() => {});
      return withMic;
    }
    const withDisplay = await openOne("display").catch(() => {
      throw micFailure;
    });
    onMicUnavailable(captureErrorCode(micFailure));
    return withDisplay;
  }

  /** Without one, the others of the meeting are still worth hearing. */
  async function withMicrophone(capture: CaptureSession, connect: () => Promise<void>): Promise<void> {
    try {
      await connect();
    } catch (error) {
      const code = captureErrorCode(error);
      if (!isBlockingMicError(code) || !capture.isActive()) throw error;
      onMicUnavailable(code);
    }
  }

  function running(): CaptureSession {
    if (!session) throw new Error("capture_stopped");
    return session;
  }

  const status = () => session?.connectionStatus ?? NOT_CONNECTED;

  if (preparedCapture) adopt(preparedCapture);
  return {
    /** Null while there is nothing to hear. */
    get stream(): MediaStream | null {
      return session?.isActive() ? session.stream : null;
    },
    get hasVideo(): boolean {
      return session?.hasVideo ?? false;
    },
    get connectionStatus(): ConnectionStatus {
      return status();
    },
    /** Tells the status at once and after every change, also when other sources are opened. */
    subscribeConnectionStatus(listener: (status: ConnectionStatus) => void): () => void {
      listeners.add(listener);
      listener(status());
      return () => listeners.delete(listener);
    },

    /** Sees to it that there is something to hear. `onHeard`: there is, though perhaps not everything yet. */
    async open(onHeard = () => {}): Promise<void> {
      if (session) {
        if (!session.isActive()) throw new Error("source_ended");
        session.setInterruptionHandler(handlers.onInterrupted);
        session.setMutedHandler(handlers.onSourceMuted);
        onHeard();
        return;
      }
      opening = new AbortController();
      const { signal } = opening;
      const options = { ...mic, ...handlers, signal };
      const begin = (capture: CaptureSession) => {
        if (signal.aborted) capture.stop();
        signal.throwIfAborted();
        if (session === capture) return;
        adopt(capture);
        onHeard();
      };
      begin(await (mode === "pc-and-mic" ? openBoth(options, begin) : openSources(mode, options)));
    },
    release(): void {
      opening.abort(new Error("capture_stopped"));
      const capture = session;
      adopt(null);
      capture?.stop();
    },

    async restMicrophone(): Promise<void> {
      await session?.restMicrophone();
    },
    async wakeMicrophone(): Promise<void> {
      if (session) await withMicrophone(session, session.wakeMicrophone);
    },
    async setMic(next: MicOptions): Promise<void> {
      await session?.setMic(next);
      mic = { ...mic, ...next };
    },
    connectSource: async (kind: CaptureSourceKind): Promise<void> => running().connectSource(kind, mic),
    async setMode(next: CaptureMode): Promise<void> {
      await running().setMode(next, mic);
      mode = next;
    },
  };
}

export type RecordingSources = ReturnType<typeof createRecordingSources>;
