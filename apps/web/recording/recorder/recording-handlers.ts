import { isBlockingMicError } from "../../recording-engine/capture/capture-errors";
import type { RecordingHandlers } from "../../recording-engine/live-recording";
import { isPausable } from "../../recording-parts/controls/is-resumable";
import { createFinishingTime } from "./create-finishing-time";
import type { RecorderCore } from "./recorder-core";
import { shownLevel } from "./shown-level";
import { explainConflict, stopRecording } from "./stop-recording";

/** Louder than this counts as somebody being there. */
const SOUND_LEVEL = 0.06;

/** What the engine reports, as the page's state; the words go to the transcript. */
export function recordingHandlers(core: RecorderCore): RecordingHandlers {
  const { store, transcript } = core;
  const finishingTime = createFinishingTime();
  const hear = (...texts: string[]) => {
    if (texts.some((text) => text.trim())) core.watch.hear();
  };

  return {
    onInterim(text, speaker) {
      hear(text);
      transcript.onInterim(text, speaker);
    },
    onInterimDrafts(drafts) {
      hear(...drafts.map(({ text }) => text));
      transcript.onInterimDrafts(drafts);
    },
    onTranslationDrafts(drafts) {
      hear(...drafts.flatMap(({ source, translated }) => [source, translated]));
      transcript.onTranslationDrafts(drafts);
    },
    onFinal(final, draftId) {
      // Sound that was held says nothing about now.
      if (!final.backfilled) core.watch.hear();
      transcript.onFinal(final, draftId);
    },
    onLevel(exact) {
      if (exact > SOUND_LEVEL) core.watch.hear();
      core.watch.hearLevel(exact);
      const level = shownLevel(exact);
      // Ten times a second the whole page would look whether that means anything to it.
      if (level !== store.getState().level) store.set({ level });
    },
    onStatus() {
      // A connection may break without the recording being interrupted: onLifecycle tells.
    },
    onLifecycle(lifecycle) {
      core.watch.updateClocks();
      const { connectionStatus, error, heardSources, pauseWindowUntil } = store.getState();
      const isPause = lifecycle === "pausing" || lifecycle === "paused";
      // What was wrong with the last connection is over once it records or pauses.
      const isOver =
        (lifecycle === "recording" || lifecycle === "pausing") && error !== "transcript_save_failed";
      const { outageSince, outageMs } = store.getState();
      const isNewOutage = lifecycle === "reconnecting" && (outageMs === 0 || outageSince === null);
      store.set({
        lifecycle,
        heardSources: isPausable(lifecycle) ? connectionStatus : heardSources,
        outageSince: isNewOutage ? new Date().toISOString() : outageSince,
        pauseWindowUntil: isPause ? pauseWindowUntil : null,
        heldMs: lifecycle === "recording" ? 0 : store.getState().heldMs,
        level: lifecycle === "recording" ? store.getState().level : 0,
        error: isOver ? null : error,
      });
    },
    onPersistence(status) {
      const { error } = store.getState();
      const isMended = status.state === "saved" && error === "transcript_save_failed";
      store.set({ transcript: status, error: isMended ? null : error });
    },
    onIncomplete: () => store.set({ isIncomplete: true }),
    onAudioPersistence(audio) {
      const isMissing = audio.missingSamples > 0;
      const since = isMissing ? (store.getState().soundMissingSince ?? new Date().toISOString()) : null;
      store.set({ audio, soundMissingSince: since });
    },
    onSourceMuted: (isSourceMuted) => store.set({ isSourceMuted }),
    onMicUnavailable: (code) => store.set({ micFallback: isBlockingMicError(code) ? code : "mic_busy" }),
    onHeldAudio(heldAudio) {
      core.watch.updateClocks();
      store.set({ heldAudio, fullSince: heldAudio === "full" ? new Date().toISOString() : null });
    },
    onUnkept: (isUnkept) => store.set({ isUnkept }),
    onReached() {
      core.watch.reach();
      const { lifecycle, phase, outageSince, stopReason } = store.getState();
      // What is wrong is something else than the network, and the service goes on waiting for the meeting.
      if (phase === "recording" && lifecycle === "reconnecting")
        store.set({ outageMs: 0, outageSince: new Date().toISOString() });
      else if (outageSince !== null) {
        store.set({ outageSince: null });
        // Stopped without the network: nobody has to watch for its return.
        if (phase === "failed") void stopRecording(core, stopReason);
      }
    },
    onWaitingSound(stretches) {
      store.set({ waitingMs: stretches.reduce((sum, { startMs, endMs }) => sum + endMs - startMs, 0) });
      // Without a connection nothing is on its way yet.
      transcript.onWaitingSound(store.getState().lifecycle === "recording" ? stretches : []);
    },
    onFinishing: (soundMs) => store.set({ finishingMs: finishingTime(soundMs) }),
    onPauseWindow(until) {
      const { pauseWindowUntil } = store.getState();
      // One that has come to its end is something else than one that was cut short.
      const isOver =
        until === null && pauseWindowUntil !== null && performance.now() > pauseWindowUntil - 1000;
      if (!isOver) store.set({ pauseWindowUntil: until && performance.now() + until - Date.now() });
    },
    onSttGrace: (grace) =>
      store.set({
        grace: grace && { endsAt: grace.endsAt, stopAt: performance.now() + grace.secondsLeft * 1000 },
      }),
    onTranslationRevoked() {
      store.set({ isTranslationWithdrawn: true });
      transcript.onTranslationDrafts([]);
    },
    onError(code) {
      if (code === "stt_grace_ended") {
        store.set({ error: null });
        void stopRecording(core, "quota_grace");
      } else if (code === "recording_control_refused") void explainConflict(core);
      // The state of the transcript tells this one, and for how many lines.
      else if (code !== "transcript_save_failed") store.set({ error: code });
    },
  };
}
