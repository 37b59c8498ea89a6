import { awaitMinutesReview } from "@rurove/api-client/resources/minutes";
import { getRecordingState } from "@rurove/api-client/resources/recording";
import { type EndSessionResult, endSession } from "@rurove/api-client/resources/sessions";
import type { StopReason } from "@rurove/desktop-contract/recording";
import { noteRunningRecording } from "../../kept-here/running-recording";
import { clearActiveRecording } from "../../lib/active-recording";
import { askAgain } from "../../service/ask-again";
import { everythingChanged } from "../../service/changed";
import { refusalOf } from "../../service/refusal";
import { CONFLICT, isBusyWith } from "./live-state";
import { cancelPendingMeeting } from "./pending-meeting";
import { during, type RecorderCore } from "./recorder-core";
import { canStop } from "./what-can-be-done";

interface StopOptions {
  /** Nobody will look at the meeting now */
  isLeaving?: boolean;
}

/** Ends the recording and the meeting, whatever goes on. Answers whether the page may be left. */
export async function stopRecording(
  core: RecorderCore,
  stopReason: StopReason,
  { isLeaving = false }: StopOptions = {},
): Promise<boolean> {
  const { store } = core;
  if (!canStop(store.getState())) return false;
  store.set({ stopReason, saveFailure: null, review: null });
  return during(core, ["stopping"], async () => {
    if (!isBusyWith(store.getState(), "starting")) return endRecording(core, isLeaving);
    core.attempt?.abort();
    await cancelPendingMeeting(core);
    store.set({ phase: "ended" });
    return true;
  });
}

async function endRecording(core: RecorderCore, isLeaving: boolean): Promise<boolean> {
  const { store } = core;
  store.set({ phase: "saving" });
  const { controller, sessionId } = store.getState();
  let isSaved: boolean;
  try {
    if (controller) {
      await controller.stop({ acceptIncomplete: true }).catch((error) => unlessEnded(core, error));
      if (!core.isLeft) store.set({ controller: null, finished: controller });
    }
    // Whoever has left by now, too: the service would wait an hour for somebody who ends it.
    isSaved = (await endMeeting(core)).status !== "failed";
    // The meeting has changed lists and what is left of the month, and without a network the page couldn't ask for more.
    everythingChanged();
    if (core.isLeft) return true;
  } catch (error) {
    if (core.isLeft) return true;
    store.set({ phase: "failed", saveFailure: { of: "transcript", code: transcriptFailureCode(error) } });
    // Whatever becomes of the words, the sound can be saved.
    controller?.finalizeAudio?.().catch(() => {});
    return false;
  }
  clearActiveRecording();
  noteRunningRecording(core.client, null);
  if (!isSaved) store.set({ saveFailure: { of: "transcript", code: null } });
  const loading = isSaved ? loadReview(core) : true;
  // Nobody is kept from leaving by it. Who stays after all goes on with the meeting.
  const isLoaded = isLeaving || (await loading);
  if (!(await saveAudio(core))) return false;
  store.set({ phase: isSaved ? "ended" : "failed" });
  if (!isLoaded && !core.isLeft) core.openReview(sessionId);
  return isSaved || isLeaving;
}

/** Another screen has taken the recording and ended it: only this one's sound is still to come. */
async function unlessEnded({ client, store }: RecorderCore, error: unknown): Promise<void> {
  if (transcriptFailureCode(error) !== CONFLICT) throw error;
  const recording = await getRecordingState(client, store.getState().sessionId).catch(() => null);
  if (recording?.state !== "stopped") throw error;
}

async function endMeeting(core: RecorderCore): Promise<Pick<EndSessionResult, "status">> {
  const { finished, sessionId, stopReason } = core.store.getState();
  const end = () =>
    endSession(core.client, sessionId, {
      stop_reason: stopReason === "abandoned" ? undefined : stopReason,
      defer_minutes_generation: true,
    });
  try {
    // The first request may have failed after it was carried out: asked again, the service tells.
    return await askAgain(end);
  } catch (error) {
    if (finished && refusalOf(error).kind === "conflict") {
      // The service doesn't believe yet that the recording has stopped.
      await finished.stop({ acceptIncomplete: true }).catch(() => {
        throw error;
      });
      return end();
    }
    const recording = await getRecordingState(core.client, sessionId).catch(() => null);
    if (recording?.session_status === "ready") return { status: "ready" };
    throw error;
  }
}

const loadReview = ({ client, store }: RecorderCore): Promise<boolean> =>
  awaitMinutesReview(client, store.getState().sessionId).then(
    (review) => {
      store.set({ review });
      return true;
    },
    () => false,
  );

/** Only the service's own codes help whoever is asked about them. */
function transcriptFailureCode(error: unknown): string | null {
  const cause = error instanceof Error && error.cause;
  const { kind, status, code } = refusalOf(cause || error);
  if (kind === "conflict") return CONFLICT;
  return cause || status === null ? null : code;
}

/** Sends what is left of the sound. Answers whether all of it is saved, or none was to be. */
async function saveAudio(core: RecorderCore): Promise<boolean> {
  const { store } = core;
  const { finished } = store.getState();
  if (!finished?.finalizeAudio) return true;
  store.set({ phase: "saving-audio" });
  try {
    await finished.finalizeAudio();
    return true;
  } catch (error) {
    // Stopped before the first sound: there is nothing to save. Or its member has left the rest to this computer.
    if (core.isLeft || (error instanceof Error && error.message === "audio_capture_empty")) return true;
    store.set({ phase: "failed", saveFailure: { of: "audio" } });
    return false;
  }
}

export async function retryAudio(core: RecorderCore): Promise<void> {
  const { store } = core;
  if (!canStop(store.getState()) || !store.getState().finished?.finalizeAudio) return;
  store.set({ saveFailure: null });
  await during(core, ["stopping"], async () => {
    if (await saveAudio(core)) store.set({ phase: "ended" });
  });
}

/**
 * The service takes nothing more from this page: after an hour without its recorder it has ended the meeting by
 * itself, or another screen goes on with it.
 */
export async function explainConflict(core: RecorderCore): Promise<void> {
  const { controller, sessionId } = core.store.getState();
  if (!controller) return;
  const recording = await getRecordingState(core.client, sessionId).catch(() => null);
  const now = core.store.getState();
  if (now.controller !== controller || now.phase !== "recording") return;
  if (recording?.state === "stopped")
    await stopRecording(core, recording.stop_reason === "abandoned" ? "abandoned" : "user");
  else if (now.lifecycle !== "recording") core.store.set({ error: CONFLICT });
}
