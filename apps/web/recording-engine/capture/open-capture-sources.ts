import { canReadTracks, TRACKS_CHANGED } from "../pcm/start-pcm-capture";
import { acquireDisplay, canCaptureDisplay } from "./acquire-display";
import { acquireMicrophone } from "./acquire-microphone";
import { CaptureUnsupportedError, captureErrorCode, isBlockingMicError } from "./capture-errors";
import {
  type CaptureMode,
  type CaptureSourceKind,
  usesMicrophone,
  usesSource,
  usesSystemAudio,
} from "./capture-mode";
import type { CaptureOptions, CaptureSession, ConnectionStatus, DisplaySurface } from "./capture-session";
import { createOpenSource, type OpenSource } from "./open-source";
import { watchTracks } from "./watch-tracks";

const KINDS = ["display", "mic"] as const;
/** Some microphones, wireless ones above all, come and go without an event unless the list of devices is asked for. */
const DEVICE_CHECK_MS = 5_000;

/** Opens the computer's own sound, the microphone or both as one stream. */
export async function openCaptureSources(
  mode: CaptureMode,
  options: CaptureOptions = {},
): Promise<CaptureSession> {
  const needsDisplay = usesSystemAudio(mode) || options.retainedSource === "display";
  if ((needsDisplay && !canCaptureDisplay()) || !canReadTracks()) throw new CaptureUnsupportedError();
  const session = createSession(mode, options);
  try {
    await session.open();
  } catch (error) {
    session.stop();
    throw error;
  }
  return session;
}

function createSession(
  initialMode: CaptureMode,
  initialOptions: CaptureOptions,
): CaptureSession & { open(): Promise<void> } {
  const { signal, displaySurface, retainedSource } = initialOptions;
  let mode = initialMode;
  /** What the microphone is opened with, until other options are given. */
  let kept = initialOptions;
  let onInterrupted = initialOptions.onInterrupted;
  let onMuted = initialOptions.onSourceMuted;
  let stopped = false;
  let isMicResting = false;
  let lastOperation: Promise<unknown> = Promise.resolve();
  const open: Partial<Record<CaptureSourceKind, OpenSource>> = {};
  const missingMics = new Set<string>();
  const listeners = new Set<(status: ConnectionStatus) => void>();
  const output = new MediaStream();

  const isLive = (kind: CaptureSourceKind) => !stopped && open[kind]?.isLive() === true;
  const status = (): ConnectionStatus => ({ display: isLive("display"), mic: isLive("mic") });
  const notify = () => {
    for (const listener of [...listeners]) listener(status());
  };
  const assertRunning = () => {
    if (stopped) throw new Error("capture_stopped");
  };

  /** Takes over a new stream, unless it is of no use any more. */
  function adopt(kind: CaptureSourceKind, stream: MediaStream): OpenSource {
    const audio = stream.getAudioTracks();
    const isSilent = audio.length === 0 || audio.some(({ readyState }) => readyState === "ended");
    if (stopped || isSilent) {
      for (const track of stream.getTracks()) track.stop();
      assertRunning();
      throw new Error(kind === "display" ? "system_audio_missing" : "source_ended");
    }
    const endWatch = watchTracks(stream, {
      isInUse: () => !stopped && open[kind]?.stream === stream && usesSource(mode, kind),
      onChange: notify,
      onEnded: () => onInterrupted?.(kind === "display" ? "display_ended" : "mic_ended"),
      onMuted: (muted) => onMuted?.(muted),
      onGivenUp: () => onInterrupted?.("source_mute"),
    });
    return createOpenSource(kind, stream, endWatch);
  }

  const openDisplay = async (surface?: DisplaySurface) => adopt("display", await acquireDisplay(surface));
  const openMic = async (options: CaptureOptions) =>
    adopt("mic", await acquireMicrophone(options, missingMics));

  /** Lets the sources in use be heard, and only them. */
  function arrange(): void {
    const tracks: MediaStreamTrack[] = [];
    for (const kind of KINDS) {
      const source = open[kind];
      const isUsed = usesSource(mode, kind) && !stopped;
      source?.use(isUsed);
      if (source && isUsed) tracks.push(...source.stream.getTracks());
    }
    for (const track of tracks) output.addTrack(track);
    for (const track of output.getTracks()) if (!tracks.includes(track)) output.removeTrack(track);
    output.dispatchEvent(new Event(TRACKS_CHANGED));
  }

  function replace(source: OpenSource): void {
    if (stopped) source.release();
    assertRunning();
    const old = open[source.kind];
    open[source.kind] = source;
    arrange();
    old?.release();
  }

  function begin(source: OpenSource): void {
    replace(source);
    kept.onHeard?.(output);
  }

  function doWithoutMic(error: unknown): void {
    const code = captureErrorCode(error);
    if (mode !== "pc-and-mic" || !kept.onMicUnavailable || !isBlockingMicError(code)) throw error;
    mode = "pc-only";
    kept.onMicUnavailable(code);
  }

  /** One operation at a time: the platform asks the user one question at a time. */
  function inTurn<T>(operation: () => Promise<T>): Promise<T> {
    const turn = lastOperation.then(operation, operation);
    lastOperation = turn.catch(() => {});
    return turn;
  }

  async function changeMode(next: CaptureMode, options?: CaptureOptions): Promise<void> {
    assertRunning();
    if (options) kept = options;
    const lacks = (kind: CaptureSourceKind) => usesSource(next, kind) && !isLive(kind);
    if (next === mode && !KINDS.some(lacks)) return;
    if (lacks("display") && !canCaptureDisplay()) throw new CaptureUnsupportedError();
    const display = lacks("display") ? await openDisplay(displaySurface) : undefined;
    let mic: OpenSource | undefined;
    try {
      mic = lacks("mic") ? await openMic(kept) : undefined;
      assertRunning();
      if (display && !display.isLive()) throw new Error("system_audio_missing");
    } catch (error) {
      display?.release();
      mic?.release();
      throw error;
    }
    mode = next;
    for (const source of [display, mic]) if (source) replace(source);
    arrange();
    notify();
  }

  async function reconnect(kind: CaptureSourceKind, options: CaptureOptions): Promise<void> {
    assertRunning();
    if (isLive(kind)) return;
    if (kind === "display") {
      if (!canCaptureDisplay()) throw new CaptureUnsupportedError();
      replace(await openDisplay(options.displaySurface));
    } else {
      replace(await openMic(options));
      kept = options;
    }
    notify();
  }

  async function changeMic(options: CaptureOptions): Promise<void> {
    if (stopped) return;
    // Chosen again, it may be back.
    if (options.micDeviceId) missingMics.delete(options.micDeviceId);
    if (usesMicrophone(mode) && !isMicResting) {
      const mic = await openMic(options);
      kept = options;
      replace(mic);
    } else {
      kept = options;
      closeMic();
    }
    notify();
  }

  function closeMic(): void {
    open.mic?.release();
    delete open.mic;
    arrange();
  }

  const deviceCheck = setInterval(() => {
    if (isLive("mic") || usesMicrophone(mode)) navigator.mediaDevices.enumerateDevices().catch(() => {});
  }, DEVICE_CHECK_MS);

  const stop = () => {
    if (stopped) return;
    stopped = true;
    clearInterval(deviceCheck);
    signal?.removeEventListener("abort", stop);
    notify();
    listeners.clear();
    arrange();
    for (const kind of KINDS) {
      open[kind]?.release();
      delete open[kind];
    }
  };

  return {
    async open() {
      if (signal?.aborted) stop();
      assertRunning();
      signal?.addEventListener("abort", stop);
      const wants = (kind: CaptureSourceKind) =>
        retainedSource ? kind === retainedSource : usesSource(mode, kind);
      // Both at once: whoever has pressed the button goes on speaking, and the computer's sound takes its time.
      await Promise.all([
        wants("display") && openDisplay(displaySurface).then(begin),
        wants("mic") && openMic(kept).then(begin, doWithoutMic),
      ]);
    },
    isActive: () => isLive("display") || isLive("mic"),
    setInterruptionHandler(handler) {
      onInterrupted = handler;
    },
    setMutedHandler(handler) {
      onMuted = handler;
    },
    get mode() {
      return mode;
    },
    stream: output,
    get connectionStatus() {
      return status();
    },
    subscribeConnectionStatus(listener) {
      listener(status());
      if (!stopped) listeners.add(listener);
      return () => listeners.delete(listener);
    },
    get hasVideo() {
      return output.getVideoTracks().length > 0;
    },
    setMic: (options) => inTurn(() => changeMic(options)),
    setMode: (next, options) => inTurn(() => changeMode(next, options)),
    connectSource: (kind, options = kept) => inTurn(() => reconnect(kind, options)),
    restMicrophone: () =>
      inTurn(async () => {
        if (!isLive("mic")) return;
        isMicResting = true;
        closeMic();
        notify();
      }),
    wakeMicrophone: () =>
      inTurn(async () => {
        if (!isMicResting) return;
        isMicResting = false;
        if (usesMicrophone(mode)) await reconnect("mic", kept);
      }),
    stop,
  };
}
