import type { ApiClient } from "@rurove/api-client/create-client";
import { BACKFILL_MS } from "./backfill/create-backfill";
import { platformSound, type SoundAccess } from "./capture/sound-access";
import { catchUp } from "./continuity/catch-up";
import { createHealthCheck } from "./continuity/check-recognition-health";
import { createHeartbeat } from "./continuity/create-heartbeat";
import { interruptRecording } from "./continuity/interrupt-recording";
import { reconnectRecognition } from "./continuity/reconnect-recognition";
import { checkTranslation } from "./control/check-translation";
import { createController } from "./control/create-controller";
import { openRecording } from "./control/open-recording";
import { applySettings } from "./control/reconfigure";
import { createStop } from "./control/stop-recording";
import { takeUpKept } from "./control/take-up-kept";
import { createEngine, type Engine } from "./engine";
import { freeRecorder } from "./free-recorder";
import type {
  FateOfSound,
  LiveRecordingOptions,
  RecordingController,
  RecordingHandlers,
} from "./live-recording";
import type { PcmBytes } from "./pcm/pcm-frame";
import { effectiveTranslation } from "./session/recognition-settings";

const HEARTBEAT_MS = 5000;
const HEALTH_MS = 1000;

/** Records a meeting: its sound becomes a transcript, and both are saved. Resolves when it runs. */
export async function startLiveRecording(
  client: ApiClient,
  options: LiveRecordingOptions,
  handlers: RecordingHandlers,
  sound: SoundAccess = platformSound,
): Promise<RecordingController> {
  const { earlySound, preparedCapture, signal } = options;
  try {
    await freeRecorder(client, options.owner);
    if (signal?.aborted) throw new Error("capture_stopped");
  } catch (error) {
    earlySound?.stop();
    preparedCapture?.stop();
    throw error;
  }

  const engine: Engine = createEngine(client, options, handlers, sound, {
    connectionLost() {
      if (engine.phase.is("paused")) void engine.pauseWindow.close();
      else reconnectRecognition(engine);
    },
    interrupted: (code) => interruptRecording(engine, code),
    soundHeard: (pcm) => hear(pcm),
    translationRefused() {
      const { settings } = engine;
      // The service says it with every batch of sentences.
      if (!settings.isTranslating) return;
      settings.revokeTranslation();
      void applySettings(engine);
    },
  });
  const { backfill, lease, meter, phase, quiet, route, savedSound, segments, tap, words } = engine;
  const checkHealth = createHealthCheck(engine);

  function hear(pcm: PcmBytes): void {
    meter.hear(pcm);
    // The service may have given the recording to somebody else.
    if (lease.hasLapsed()) reconnectRecognition(engine);
    if (phase.is("reconnecting")) return;
    route.pump();
    checkHealth(quiet.hear(pcm));
  }

  const timers = [
    setInterval(createHeartbeat(engine), HEARTBEAT_MS),
    setInterval(() => {
      checkHealth(false);
      if (!backfill.isEmpty) handlers.onWaitingSound?.(backfill.waiting);
    }, HEALTH_MS),
    // Together: all day long, being woken up costs more than what there is to do.
    setInterval(() => {
      if (tap.isOpen) handlers.onLevel(tap.isKept ? meter.level() : 0);
      catchUp(engine);
    }, BACKFILL_MS),
  ];
  const stopTimers = () => timers.forEach(clearInterval);

  let isLeft = false;
  const onSignal = () => abort();
  function abort(fate: FateOfSound = "dropped"): void {
    signal?.removeEventListener("abort", onSignal);
    isLeft = true;
    const isCutOff = !phase.isOver;
    if (isCutOff) interruptRecording(engine, "recording_interrupted");
    // Or its member could record nothing else until the service has noticed that nobody waits for this one.
    void lease.leave();
    if (fate === "dropped") savedSound.abort();
    stopTimers();
    if (isCutOff) {
      phase.enter("stopping");
      segments.stopTimer();
    }
    // By now with what the last connection had no words for.
    if (fate === "left") savedSound.leave();
    segments.close();
    words.stopSharing();
    backfill.cancelAll();
  }

  signal?.addEventListener("abort", onSignal);
  try {
    await Promise.all([
      checkTranslation(client, effectiveTranslation(options)),
      takeUpKept(engine).then(() => openRecording(engine)),
    ]);
  } catch (error) {
    abort();
    throw error;
  }
  return createController(engine, { stop: createStop(engine, stopTimers, () => isLeft), abort });
}
