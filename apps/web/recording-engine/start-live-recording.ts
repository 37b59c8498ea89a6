import type { ApiClient } from "@rurove/api-client/create-client";
import { ApiClientError } from "@rurove/api-client/create-client";
import { getNewSessionContext } from "@rurove/api-client/resources/sessions";
import { translationSettingsProblem } from "../languages/translation-setting";
import { SignInPendingError } from "../service/local-api-error";
import type { AudioPersistenceStatus } from "./audio-upload/audio-persistence-status";
import { openAudioRecording } from "./audio-upload/open-audio-recording";
import { openPatiently } from "./connection/open-recognition-stream";
import { BACKFILL_PUMP_MS, cancelAllBackfill, pumpBackfill } from "./continuity/backfill";
import { createHealthCheck } from "./continuity/check-recognition-health";
import { reconnectRecognition } from "./continuity/reconnect-recognition";
import { takeUpKept } from "./continuity/take-up-kept";
import { interruptRecording } from "./control/interrupt-recording";
import { pauseRecording, resumeRecording } from "./control/pause-and-resume";
import { closePauseWindow } from "./control/pause-window";
import { applyReconfiguration, reconfigure } from "./control/reconfigure";
import { createStop, finishNow } from "./control/stop-recording";
import type { LiveRecordingOptions, RecordingController, RecordingHandlers } from "./live-recording";
import { createEngine, type Engine, effectiveTranslation } from "./session/engine";
import { isRefusal } from "./session/failures";
import { withinTime } from "./session/within-time";
import { platformSound, type SoundAccess } from "./sound-access";

const HEARTBEAT_MS = 5000;
const HEALTH_MS = 1000;
/** So long without a frame, the computer has slept. */
const SLEEP_MS = 5000;
const AUDIO_START_MS = 3000;
const LAST_WORDS_MS = 3000;

/** Records a meeting: its sound becomes a transcript, and both are saved. Resolves when it runs. */
export async function startLiveRecording(
  client: ApiClient,
  options: LiveRecordingOptions,
  handlers: RecordingHandlers,
  sound: SoundAccess = platformSound,
): Promise<RecordingController> {
  const { signal, preparedCapture = null } = options;
  try {
    await checkOptions(client, options);
  } catch (error) {
    options.earlySound?.stop();
    preparedCapture?.stop();
    throw error;
  }

  const engine = createEngine(client, options, handlers, sound);
  engine.setCapture(preparedCapture);
  const healthCheck = createHealthCheck(engine);
  const reconnect = () =>
    reconnectRecognition(
      engine,
      engine.lease.hasLapsed() && engine.clock.now() - engine.lastFrameAt >= SLEEP_MS,
    );
  Object.assign(engine.events, {
    connectionLost() {
      if (engine.lifecycle === "paused") void closePauseWindow(engine);
      else reconnect();
    },
    leaseLapsed: (silentMs) => reconnectRecognition(engine, silentMs >= SLEEP_MS),
    healthCheck(isQuiet) {
      if (isQuiet) engine.quietReached();
      healthCheck(isQuiet);
    },
    interrupt(code) {
      if (!engine.isStopping) interruptRecording(engine, code);
    },
    translationRefused: () => void applyReconfiguration(engine).catch(() => {}),
  } satisfies Engine["events"]);

  const timers = [
    setInterval(createHeartbeat(engine), HEARTBEAT_MS),
    setInterval(() => healthCheck(false), HEALTH_MS),
    // Together: all day long, being woken up costs more than what there is to do.
    setInterval(() => {
      reportLevel(engine);
      pumpBackfill(engine);
    }, BACKFILL_PUMP_MS),
  ];
  const stopTimers = () => timers.forEach(clearInterval);

  const onSignal = () => abort();
  function abort({ keepsSound = false } = {}): void {
    signal?.removeEventListener("abort", onSignal);
    if (!keepsSound) engine.uploader?.abort();
    stopTimers();
    engine.segments.close();
    engine.draft.stop();
    cancelAllBackfill(engine);
    if (engine.isStopping) return;
    engine.isStopping = true;
    engine.ending.abort();
    engine.lease.sayInterrupted();
    interruptRecording(engine, "recording_interrupted");
    engine.segments.stopTimer();
  }

  signal?.addEventListener("abort", onSignal);
  if (options.saveAudio) engine.audioReady = startAudioRecording(engine);
  try {
    if (signal?.aborted) throw new Error("capture_stopped");
    await takeUpKept(engine);
    await openPatiently(engine);
  } catch (error) {
    abort();
    throw error;
  }
  return createController(engine, createStop(engine, stopTimers), abort);
}

/** What can be known to be wrong before anybody is disturbed. */
async function checkOptions(client: ApiClient, options: LiveRecordingOptions): Promise<void> {
  const { signal } = options;
  const translation = effectiveTranslation(options);
  const problem = translationSettingsProblem(translation);
  if (problem) throw new Error(problem);
  if (signal?.aborted) throw new Error("capture_stopped");
  if (translation.mode === "off") return;
  const { capabilities } = await getNewSessionContext(client);
  if (capabilities.translation !== true) throw new Error("translation_unavailable");
  if (signal?.aborted) throw new Error("capture_stopped");
}

/** The meeting doesn't wait long for the recording of its sound, and goes on without it. */
async function startAudioRecording(engine: Engine): Promise<void> {
  const { client, options, handlers } = engine;
  const key = options.recorderId ?? crypto.randomUUID();
  const onStatus = (status: AudioPersistenceStatus) => handlers.onAudioPersistence?.(status);
  const opening = openAudioRecording(client, options.sessionId, key, onStatus, options.memberId);
  try {
    engine.uploader = await withinTime(opening, AUDIO_START_MS, "audio_start_timed_out");
    if (engine.isStopping) engine.uploader?.abort();
  } catch {
    opening.then((uploader) => uploader?.abort()).catch(() => {});
    handlers.onAudioPersistence?.({ state: "error", pendingBytes: 0, missingSamples: 0 });
  }
}

/** Keeps the recording for this page, and notices when the service can't be reached. */
function createHeartbeat(engine: Engine) {
  let isSending = false;
  return async (): Promise<void> => {
    const isResting = ["interrupted", "reconnecting"].includes(engine.lifecycle);
    if (isSending || isResting || engine.isSuspended || !engine.options.recorderId) return;
    const lost = (code: string) => {
      if (engine.isStopping) return;
      if (engine.lifecycle === "recording") engine.events.connectionLost();
      // Whoever is connecting asks the service for more than this, and finds out by that.
      else if (!["connecting", "reconnecting"].includes(engine.lifecycle)) engine.events.interrupt(code);
    };
    if (engine.lease.hasLapsed() && !engine.isStopping) {
      lost("recording_lease_expired");
      return;
    }
    isSending = true;
    try {
      await engine.lease.post("heartbeat");
    } catch (error) {
      // Speech is recognised without a session: the words go on, and wait here until the member has signed in again.
      if (error instanceof SignInPendingError) engine.lease.extend();
      else {
        // Others have the recording now. The last words of this page are still on their way.
        if (isRefusal(error) && engine.lifecycle === "recording")
          await engine.route?.client.disconnect(LAST_WORDS_MS).catch(() => {});
        lost("recording_server_unreachable");
      }
    } finally {
      isSending = false;
    }
  };
}

function reportLevel({ lifecycle, queue, tap, meter, handlers }: Engine): void {
  if (tap && (lifecycle === "recording" || (lifecycle === "reconnecting" && queue.holding)))
    handlers.onLevel(meter.level());
}

function createController(
  engine: Engine,
  stop: RecordingController["stop"],
  abort: RecordingController["abort"],
): RecordingController {
  const { options, uploader } = engine;
  const runningCapture = () => {
    if (engine.isStopping || !engine.capture) throw new Error("capture_stopped");
    return engine.capture;
  };
  const micOptions = () => ({
    micDeviceId: options.micDeviceId,
    micProcessing: options.micProcessing,
    onMicDeviceMissing: options.onMicDeviceMissing,
  });

  return {
    get lifecycle() {
      return engine.lifecycle;
    },
    get hasVideo() {
      return engine.capture?.hasVideo ?? false;
    },
    async setMic(mic) {
      await engine.capture?.setMic(mic);
      Object.assign(options, mic);
    },
    connectSource: async (kind) => runningCapture().connectSource(kind, micOptions()),
    async setMode(mode) {
      await runningCapture().setMode(mode, micOptions());
      options.mode = mode;
    },
    reconfigure: (patch) => reconfigure(engine, patch),
    get connectionStatus() {
      return engine.connectionStatus;
    },
    subscribeConnectionStatus: engine.subscribeConnectionStatus,
    abort,
    handlePowerEvent(event) {
      if (engine.isStopping) return;
      if (event === "resume") {
        engine.clock.resume();
        engine.isSuspended = false;
      } else if (!engine.isSuspended) {
        engine.clock.suspend();
        engine.isSuspended = true;
        interruptRecording(engine, "recording_interrupted");
      }
    },
    setLiveSharing: engine.draft.setEnabled,
    ...(uploader && {
      async finalizeAudio() {
        await uploader.finish(Math.floor(engine.captureEndMs));
      },
    }),
    pause: () => pauseRecording(engine),
    resume: () => resumeRecording(engine),
    keepWaiting() {
      if (engine.lifecycle !== "interrupted" || engine.isStopping) return;
      engine.lease.post("interrupt").catch((error: unknown) => {
        if (error instanceof ApiClientError && error.status === 409 && !engine.isStopping)
          engine.handlers.onError("recording_control_refused");
      });
    },
    stop,
    finishNow: () => finishNow(engine),
  };
}
