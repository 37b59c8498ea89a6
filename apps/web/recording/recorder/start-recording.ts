import type { ApiClient } from "@rurove/api-client/create-client";
import { ensurePersonalProject, listProjects } from "@rurove/api-client/resources/projects";
import { getRecordingState } from "@rurove/api-client/resources/recording";
import { createSession, getNewSessionContext } from "@rurove/api-client/resources/sessions";
import { findFolderId } from "../../folder-choice/find-folder-id";
import { loadGlossary } from "../../glossary/load-glossary";
import { noteRunningRecording } from "../../kept-here/running-recording";
import type { TranslationSetting } from "../../languages";
import { markActiveRecording } from "../../lib/active-recording";
import { systemTimeZone } from "../../lib/time-zone";
import { freeRecorder } from "../../recording-engine/free-recorder";
import type { LiveRecordingOptions, RecordingController } from "../../recording-engine/live-recording";
import { type EarlySound, listenEarly } from "../../recording-engine/pcm/early-sound";
import { askAgain } from "../../service/ask-again";
import { changed } from "../../service/changed";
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

/** Why a meeting that exists can't be recorded any more: the month's last minutes are over, or it has ended by itself. */
type Hindrance = "grace-over" | "abandoned";

/** From the button to a running recording. Presses that come while it works do nothing. */
export async function startRecording(core: RecorderCore, plan: MeetingPlan): Promise<void> {
  if (!canStart(core.store.getState())) return;
  const hindrance = await during(core, ["starting"], () => tryToStart(core, plan));
  if (hindrance === "grace-over") await stopRecording(core, "quota_grace");
  if (hindrance === "abandoned") core.openReview(core.store.getState().sessionId);
}

async function tryToStart(core: RecorderCore, plan: MeetingPlan): Promise<Hindrance | null> {
  const { store, capture, client } = core;
  const attempt = new AbortController();
  core.attempt = attempt;
  store.set({ isStartPanelOpen: false, micFallback: null, error: null });
  let earlySound: EarlySound | undefined;
  const onHeard = (stream: MediaStream) => {
    earlySound ??= listenEarly(stream);
  };
  try {
    const { session } = capture.current;
    if (session?.isActive()) onHeard(session.stream);
    const isPrepared = (await prepareCapture(core, store.getState().mode, { onHeard })) === true;
    attempt.signal.throwIfAborted();
    if (!isPrepared) {
      earlySound?.stop();
      return null;
    }
    const [folderId] = await Promise.all([
      askAgain(() => findFolderId(client, plan.folderId), attempt.signal),
      freeRecorder(client, core.owner),
    ]);
    attempt.signal.throwIfAborted();
    const sessionId = core.resumed?.session_id ?? (await createMeeting(core, plan, folderId));
    attempt.signal.throwIfAborted();
    store.set({ sessionId });
    const controller = await startEngine(core, plan, sessionId, {
      glossary: loadGlossary(client, sessionId, folderId),
      earlySound,
      signal: attempt.signal,
    });
    if (attempt.signal.aborted) {
      controller.abort();
      attempt.signal.throwIfAborted();
    }
    core.pendingMeeting = null;
    begin(core, controller, sessionId);
    return null;
  } catch (error) {
    earlySound?.stop();
    capture.release();
    if (!attempt.signal.aborted) return explainFailedStart(core, error);
    void cancelPendingMeeting(core);
    return null;
  }
}

async function createMeeting(core: RecorderCore, plan: MeetingPlan, folderId: string): Promise<string> {
  const wish = {
    recorder_id: core.recorderId,
    project_id: folderId,
    title: plan.title,
    title_auto: plan.isTitleAutomatic,
    context: plan.context,
    linked_session_id: plan.linkedId,
    stt_language: plan.sourceLanguage,
    time_zone: systemTimeZone(),
  };
  // The same recorder gets the same meeting: one whose answer was lost would stay in the list.
  const create = (meeting: typeof wish) => askAgain(() => createSession(core.client, meeting));
  const { id } = await create(wish).catch(async (error: unknown) => {
    if (refusalOf(error).kind !== "notFound") throw error;
    const { choices, news } = await withoutWhatHasGone(core.client, wish);
    const made = await create({ ...wish, ...choices });
    core.tell({ text: news });
    return made;
  });
  core.pendingMeeting = id;
  return id;
}

/**
 * Others may have taken the folder away, or deleted the earlier meeting. Those who are here want to talk now, and nobody
 * else sees the member's own folder.
 */
async function withoutWhatHasGone(client: ApiClient, { project_id }: { project_id: string }) {
  const { projects } = await listProjects(client);
  if (projects.some(({ id }) => id === project_id))
    return { choices: { linked_session_id: null }, news: "earlierMeetingGone" } as const;
  const own = await ensurePersonalProject(client);
  changed(listProjects);
  return { choices: { project_id: own.id, linked_session_id: null }, news: "folderGone" } as const;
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
      recorderId: core.recorderId,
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

async function explainFailedStart(core: RecorderCore, error: unknown): Promise<Hindrance | null> {
  const { store, resumed } = core;
  const refusal = refusalOf(error);
  const isGraceOver = refusal.kind === "graceOver";
  if (isGraceOver && (resumed || core.pendingMeeting)) {
    core.pendingMeeting = null;
    return "grace-over";
  }

  const isConflict = refusal.kind === "conflict";
  if (isConflict && resumed) {
    const recording = await getRecordingState(core.client, resumed.session_id).catch(() => null);
    if (recording?.state === "stopped" && recording.stop_reason === "abandoned") return "abandoned";
  }
  const code =
    refusal.kind === "seatRequired"
      ? "seat_required"
      : isGraceOver || refusal.kind === "minutesUsedUp"
        ? "stt_minutes_exhausted"
        : isConflict
          ? "recording_other_active"
          : (failureCode(error) ?? refusal.code);
  // The page knows it by itself from now on, and learns when there is a seat again.
  if (refusal.kind === "seatRequired") changed(getNewSessionContext);
  store.set({ error: code });
  void cancelPendingMeeting(core);
  return null;
}
