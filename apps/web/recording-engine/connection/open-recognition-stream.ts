import { captureErrorCode, isBlockingMicError } from "../capture/capture-errors";
import type { CaptureOptions, CaptureSession } from "../capture/capture-session";
import type { Engine } from "../session/engine";
import { isPassing } from "../session/failures";
import { attachPcmCapture, listenAhead } from "./capture-tap";
import { claimRecorder, fetchKey } from "./claim-key";
import { abortConnection, createLiveConnection, type LiveConnection } from "./live-connection";
import { recognitionParams } from "./recognition-params";

const RETRY_DELAYS_MS = [500, 1500];

/** For somebody who has just pressed a button: one lost answer is no reason to press it again. */
export async function patiently<Answer>(engine: Engine, work: () => Promise<Answer>): Promise<Answer> {
  for (const delay of RETRY_DELAYS_MS) {
    try {
      return await work();
    } catch (error) {
      if (engine.isStopping || !isPassing(error)) throw error;
      await new Promise((resolve) => setTimeout(resolve, delay));
    }
  }
  return work();
}

export const openPatiently = (engine: Engine): Promise<void> =>
  patiently(engine, () => {
    // What is left of an earlier try
    abortConnection(engine.connection);
    return openRecognitionStream(engine);
  });

/** Opens the connection that the recording goes on with, and the sources where there are none. */
export async function openRecognitionStream(engine: Engine): Promise<void> {
  const { events, handlers, lease, queue } = engine;
  const prepared = engine.capture;
  if (prepared && !prepared.isActive()) throw new Error("source_ended");
  const listenTo = {
    onInterrupted: events.interrupt,
    onSourceMuted: (muted: boolean) => handlers.onSourceMuted?.(muted),
  };
  prepared?.setInterruptionHandler(listenTo.onInterrupted);
  prepared?.setMutedHandler(listenTo.onSourceMuted);

  engine.token += 1;
  const { token } = engine;
  // Before any request: the platform grants the computer's sound only to whoever has just pressed something.
  if (!prepared) await openCapture(engine, token, listenTo);
  if (engine.lifecycle === "connecting") listenAhead(engine);
  const isHeld = () => engine.tap !== null && queue.holding;
  await claimRecorder(
    engine,
    isHeld() ? { reason: "reconnect_held", replay_ms: Math.round(queue.backlogMs) } : undefined,
  );
  engine.assertCurrent(token);

  const key = await fetchKey(engine);
  engine.assertCurrent(token);
  const connection = createLiveConnection(engine, token);
  engine.connection = connection;
  await connection.client.connect(recognitionParams(engine, key));
  engine.assertCurrent(token);
  await lease.post("recording");
  engine.assertCurrent(token);
  if (connection.hasFailed) throw new Error("recognition_interrupted");
  engine.renewals.opened(null);
  if (isHeld()) {
    // The sound has gathered all the while and goes on from there.
    engine.route = connection;
    return;
  }
  await engine.audioReady;
  engine.assertCurrent(token);
  attachPcmCapture(engine, connection);
  engine.enter("recording");
}

async function openCapture(
  engine: Engine,
  token: number,
  listenTo: Pick<CaptureOptions, "onInterrupted" | "onSourceMuted">,
): Promise<void> {
  const { mode, micDeviceId, micProcessing, onMicDeviceMissing } = engine.options;
  const mic = { micDeviceId, micProcessing, onMicDeviceMissing };
  const hasBoth = mode === "pc-and-mic";
  const capture = await engine.sound.openSources(mode, {
    ...mic,
    signal: engine.ending.signal,
    ...listenTo,
    ...(hasBoth && { retainedSource: "display" }),
  });
  try {
    if (hasBoth) await withMicrophone(engine, capture, () => capture.connectSource("mic", mic));
    engine.assertWanted(token);
  } catch (error) {
    capture.stop();
    throw error;
  }
  engine.setCapture(capture);
}

/** Without one, the others of the meeting are still worth hearing. */
export async function withMicrophone(
  engine: Engine,
  capture: CaptureSession,
  connect: () => Promise<void>,
): Promise<void> {
  try {
    await connect();
  } catch (error) {
    const code = captureErrorCode(error);
    if (!isBlockingMicError(code) || !capture.isActive()) throw error;
    engine.handlers.onMicUnavailable?.(code);
  }
}

/** Opens a connection beside the one in use; it counts for nothing until it takes over. */
export async function connectBeside(
  engine: Engine,
  connection: LiveConnection,
  check: () => void,
): Promise<void> {
  const key = await fetchKey(engine);
  check();
  await connection.client.connect(recognitionParams(engine, key));
  check();
}
