import type { ApiClient } from "@rurove/api-client/create-client";
import type { ClockReading } from "../kept-here/kept-database";
import { createBackfill } from "./backfill/create-backfill";
import { createSoundKeeper } from "./backfill/create-sound-keeper";
import { createRecordingSources } from "./capture/recording-sources";
import type { SoundAccess } from "./capture/sound-access";
import { createCaptureTap } from "./connection/capture-tap";
import { createConnectionOpener } from "./connection/open-connection";
import { createPauseWindow } from "./connection/pause-window";
import { createRenewalScheduler } from "./connection/renewal-scheduler";
import { createRoute } from "./connection/route";
import { createLiveWords } from "./live-draft/live-words";
import type { LiveRecordingOptions, RecordingHandlers } from "./live-recording";
import { createLevelMeter } from "./pcm/create-level-meter";
import type { PcmBytes } from "./pcm/pcm-frame";
import { PcmFrameQueue } from "./pcm/pcm-frame-queue";
import { createQuietMoments } from "./pcm/quiet-moments";
import { createSentenceJournal } from "./safekeeping/sentence-journal";
import { createHeldAudioReport } from "./session/held-audio";
import { createPhase } from "./session/phase";
import { createRecognitionSettings } from "./session/recognition-settings";
import { createRecorderLease } from "./session/recorder-lease";
import { openSavedSound } from "./session/saved-sound";
import { createSessionClock } from "./session/session-clock";
import { createSteadyClock } from "./session/steady-clock";
import { createTranscriptSegments } from "./session/transcript-segments";

/** What the parts notice, and somebody above them has to act upon. */
interface EngineEvents {
  /** The live connection has ended, or can't be trusted any more. */
  connectionLost(): void;
  /** Nothing but the member can mend this. */
  interrupted(code: string): void;
  /** Sound has come, and is kept. */
  soundHeard(pcm: PcmBytes): void;
  translationRefused(): void;
}

/**
 * The parts of one recording, each the only one that changes what it knows. What is done to several of them at once
 * stands in `control` and `continuity`.
 */
export function createEngine(
  client: ApiClient,
  options: LiveRecordingOptions,
  handlers: RecordingHandlers,
  sound: SoundAccess,
  events: EngineEvents,
) {
  const { sessionId, recorderId, owner } = options;
  const clock = createSteadyClock();
  const session = createSessionClock(clock, () => savedSound.note({ clock: session.reading }));
  const queue = new PcmFrameQueue();
  const phase = createPhase((state) => handlers.onLifecycle?.(state));
  /** Aborted when the member has waited long enough for the last words. */
  const enough = new AbortController();

  const sources = createRecordingSources(options, sound.openSources, {
    onInterrupted: events.interrupted,
    onSourceMuted: (muted) => handlers.onSourceMuted?.(muted),
    onMicUnavailable: (code) => handlers.onMicUnavailable?.(code),
  });
  const savedSound = openSavedSound(
    client,
    options,
    (status) => handlers.onAudioPersistence?.(status),
    (isUnkept) => handlers.onUnkept?.(isUnkept),
  );

  const segments = createTranscriptSegments({
    client,
    sessionId,
    recorderId,
    journal: owner ? createSentenceJournal(owner, { sessionId, recorderId }) : null,
    waiting: () => route.live?.waiting() ?? [],
    onPersistence: (status) => handlers.onPersistence?.(status),
    onIncomplete: () => handlers.onIncomplete?.(),
    onChanged: () => words.segmentsChanged(),
    onFailed: () => handlers.onError("transcript_save_failed"),
    onFull: () => events.interrupted("transcript_buffer_full"),
    onTranslationRefused: events.translationRefused,
  });
  const words = createLiveWords(client, options, handlers, segments);
  const settings = createRecognitionSettings(options, () => {
    segments.dropTranslations();
    words.clearDrafts();
    handlers.onTranslationRevoked?.();
  });

  const noteChoices = () => savedSound.note({ recognition: settings.choices });
  noteChoices();
  void settings.complete.then(noteChoices);

  const lease = createRecorderLease({
    client,
    sessionId,
    recorderId,
    owner,
    clock,
    isIncomplete: () => segments.isIncomplete,
    onOthers(nextSeq) {
      segments.giveWay(nextSeq);
      backfill.renumber();
    },
    onGrace: (grace) => handlers.onSttGrace?.(grace),
    onReached: () => handlers.onReached?.(),
  });
  const openConnection = createConnectionOpener({ client, sessionId, recorderId, clock, lease, settings });

  const reportHeld = createHeldAudioReport(
    (state) => {
      if (state === null) savedSound.forgetForWords();
      handlers.onHeldAudio?.(state);
    },
    () => !backfill.isEmpty,
  );
  const backfill = createBackfill({
    async openConnection(replayMs, signal) {
      const action = () => {
        if (phase.is("interrupted")) return "interrupt";
        if (phase.is("pausing", "paused")) return "pause";
        return phase.isOver ? "saving" : "recording";
      };
      const claim = () => lease.claim(signal, { reason: "reconnect_held", replay_ms: Math.round(replayMs) });
      try {
        return await openConnection({ claim, action, signal });
      } catch (error) {
        // The claim has put the recorder back to the start.
        lease.post(action()).catch(() => {});
        throw error;
      }
    },
    takeNumbers: segments.takeNumbers,
    say: words.say,
    now: clock.now,
    mustWait() {
      if (segments.isCrowded) segments.flushQuietly();
      return segments.isCrowded;
    },
    // Nobody speaks beside it.
    isAwaited: () => phase.isOver || phase.is("interrupted"),
    enough: enough.signal,
    onChange() {
      savedSound.note({ waitingUntil: backfill.waiting.map(({ endMs }) => endMs) });
      if (backfill.isEmpty) handlers.onWaitingSound?.([]);
      if (backfill.isEmpty && !queue.holding) reportHeld(null);
    },
    onMissing: segments.markIncomplete,
  });

  const route = createRoute({
    queue,
    listener: {
      ...words,
      onStatus: (status) => handlers.onStatus(status),
      onLost: events.connectionLost,
    },
    mustWait: () => phase.is("switching"),
    enough: enough.signal,
    onCaughtUp: () => reportHeld(null),
    onUnheard(frames) {
      savedSound.keepForWords(frames);
      backfill.add(frames);
    },
    onMissing: segments.markIncomplete,
  });

  const tap = createCaptureTap({
    listen: sound.listen,
    sources,
    clock,
    session,
    lease,
    savedSound,
    earlySound: options.earlySound,
    keep: createSoundKeeper({
      queue,
      backfill,
      savedSound,
      isConnected: () => route.live !== null,
      reportHeld,
    }),
    onSound: events.soundHeard,
    onLost: segments.markIncomplete,
    onClosed() {
      handlers.onLevel(0);
      reportHeld(null);
    },
  });

  return {
    client,
    sessionId,
    recorderId,
    owner,
    handlers,
    events,
    clock,
    session,
    phase,
    lease,
    settings,
    sources,
    savedSound,
    tap,
    queue,
    route,
    openConnection,
    backfill,
    segments,
    words,
    reportHeld,
    /** Whether this computer has what earlier pages have heard of the meeting, and by which clock. */
    earlier: { isHere: false, clock: undefined as ClockReading | undefined },
    meter: createLevelMeter(),
    quiet: createQuietMoments(),
    renewals: createRenewalScheduler(),
    pauseWindow: createPauseWindow({
      keepAlive: () => route.live?.client.keepAlive(),
      finish: route.finish,
      onChange: (until) => handlers.onPauseWindow?.(until),
    }),
    enough,
  };
}

export type Engine = ReturnType<typeof createEngine>;
