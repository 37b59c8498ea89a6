import { getRecordingState } from "@rurove/api-client/resources/recording";
import { createSession } from "@rurove/api-client/resources/sessions";
import { findFolderId } from "../../folder-choice/find-folder-id";
import { loadGlossary } from "../../glossary/load-glossary";
import { noteRunningRecording } from "../../kept-here/running-recording";
import type { TranslationSetting } from "../../languages";
import { markActiveRecording } from "../../lib/active-recording";
import { systemTimeZone } from "../../lib/time-zone";
import { freeRecorder } from "../../recording-engine/free-recorder";
import type { LiveRecordingOptions, RecordingController } from "../../recording-engine/live-recording";
import { type EarlySound, listenEarly } from "../../recording-engine/pcm/early-sound";
import { refusalOf } from "../../service/refusal";
import { forgetMicDevice, prepareCapture } from "./capture-sources";
import { failureCode } from "./failure-code";
import { cancelPendingMeeting } from "./pending-meeting";
import { during, followSources, type RecorderCore } from "./recorder-core";
import { recordingHandlers } from "./recording-handlers";
import { stopRecording } from "./stop-recording";
import { canStart } from "./what-can-be-done";

/** What the member has chosen for the meeting. */
export interface MeetingPlan {
  folderId: string;
  title: string;
  /** Nobody has written it, so the service may find a better one */
  isTitleAutomatic: boolean;
  context: string | null;
  linkedId: string | null;
  sourceLanguage: string | null;
  translation: TranslationSetting;
  translationEnabled: boolean;
  saveAudio: boolean;
}

/** From the button to a running recording. Presses that come while it works do nothing. */
export async function startRecording(core: RecorderCore, plan: MeetingPlan): Promise<void> {
  if (!canStart(core.store.getState())) return;
  const isGraceOver = await during(core, ["starting"], () => tryToStart(core, plan));
  if (isGraceOver) await stopRecording(core, "quota_grace");
}

/** Answers whether the month's last minutes are over for a meeting that exists and has to be ended. */
async function tryToStart(core: RecorderCore, plan: MeetingPlan): Promise<boolean> {
  const { store, capture, client } = core;
  const attempt = new AbortController();
  core.attempt = attempt;
  core.recorderId ??= crypto.randomUUID();
  store.set({ isStartPanelOpen: false, micFallback: null, error: null });
  let earlySound: EarlySound | undefined;
  try {
    const isPrepared = (await prepareCapture(core, store.getState().mode)) === true;
    attempt.signal.throwIfAborted();
    if (!isPrepared) return false;
    const { session } = capture.current;
    if (session) earlySound = listenEarly(session.stream);
    await cancelPendingMeeting(core);
    const folderId = await findFolderId(client, plan.folderId);
    attempt.signal.throwIfAborted();
    const sessionId = core.resumed?.session_id ?? (await createMeeting(core, plan, folderId));
    store.set({ sessionId });
    const glossary = await loadGlossary(client, sessionId, folderId);
    attempt.signal.throwIfAborted();
    const controller = await startEngine(core, plan, sessionId, {
      glossary,
      earlySound,
      signal: attempt.signal,
    });
    if (attempt.signal.aborted) {
      controller.abort();
      attempt.signal.throwIfAborted();
    }
    core.pendingMeeting = null;
    begin(core, controller, sessionId);
    return false;
  } catch (error) {
    earlySound?.stop();
    capture.release();
    if (!attempt.signal.aborted) return explainFailedStart(core, error);
    await cancelPendingMeeting(core).catch(() => {});
    return false;
  }
}

async function createMeeting(core: RecorderCore, plan: MeetingPlan, folderId: string): Promise<string> {
  await freeRecorder(core.client, core.owner);
  const { id } = await createSession(core.client, {
    recorder_id: core.recorderId as string,
    project_id: folderId,
    title: plan.title,
    title_auto: plan.isTitleAutomatic,
    context: plan.context,
    linked_session_id: plan.linkedId,
    stt_language: plan.sourceLanguage,
    time_zone: systemTimeZone(),
  });
  core.pendingMeeting = id;
  return id;
}

function startEngine(
  core: RecorderCore,
  plan: MeetingPlan,
  sessionId: string,
  given: Pick<LiveRecordingOptions, "glossary" | "earlySound" | "signal">,
): Promise<RecordingController> {
  const { store, capture } = core;
  const preparedCapture = capture.take();
  if (!preparedCapture) throw new Error("source_ended");
  const { mode, micDeviceId, micProcessing } = store.getState();
  return core.startEngine(
    core.client,
    {
      sessionId,
      recorderId: core.recorderId as string,
      owner: core.owner ?? undefined,
      ...given,
      mode,
      preparedCapture,
      sourceLanguage: plan.sourceLanguage,
      translation: plan.translation,
      translationEnabled: plan.translationEnabled,
      context: plan.context,
      micDeviceId,
      micProcessing,
      onMicDeviceMissing: () => forgetMicDevice(core),
      saveAudio: plan.saveAudio,
    },
    recordingHandlers(core),
  );
}

function begin(core: RecorderCore, controller: RecordingController, sessionId: string): void {
  followSources(core, controller);
  core.store.set({
    controller,
    lifecycle: controller.lifecycle,
    phase: "recording",
    isMicWanted: false,
    elapsedMs: Math.round(controller.nowMs),
    silentMs: 0,
    heldMs: 0,
  });
  markActiveRecording(sessionId);
  noteRunningRecording(core.client, sessionId);
}

/** Answers like `tryToStart`. */
async function explainFailedStart(core: RecorderCore, error: unknown): Promise<boolean> {
  const { store, resumed } = core;
  const refusal = refusalOf(error);
  const isGraceOver = refusal.kind === "graceOver";
  if (isGraceOver && (resumed || core.pendingMeeting)) {
    core.pendingMeeting = null;
    return true;
  }

  const isConflict = refusal.kind === "conflict";
  if (isConflict && resumed) {
    const recording = await getRecordingState(core.client, resumed.session_id).catch(() => null);
    if (recording?.state === "stopped" && recording.stop_reason === "abandoned") {
      core.openReview(resumed.session_id);
      return false;
    }
  }
  const code =
    refusal.kind === "seatRequired"
      ? "seat_required"
      : isGraceOver || refusal.kind === "minutesUsedUp"
        ? "stt_minutes_exhausted"
        : isConflict
          ? "recording_other_active"
          : (failureCode(error) ?? refusal.code);
  store.set({ error: code });
  if (!core.pendingMeeting) return false;
  try {
    await cancelPendingMeeting(core);
    core.recorderId = null;
  } catch {
    store.set({ error: "recording_cleanup_failed" });
  }
  return false;
}
