import type { ApiClient } from "@rurove/api-client/create-client";
import type { LiveDraft } from "@rurove/api-client/resources/live-draft";
import type { TranslationSetting } from "../../languages/translation-setting";
import type { AudioRecordingUploader } from "../audio-upload/audio-recording-uploader";
import type { CaptureSession, ConnectionStatus } from "../capture/capture-session";
import type { LiveConnection } from "../connection/live-connection";
import type { BackfillJob } from "../continuity/backfill-job";
import { createRenewalScheduler } from "../continuity/renewal-scheduler";
import type { PauseWindow } from "../control/pause-window";
import { createLiveDraftPublisher } from "../live-draft/create-live-draft-publisher";
import type {
  HeldAudioState,
  LifecycleState,
  LiveRecordingOptions,
  RecordingHandlers,
} from "../live-recording";
import { createLevelMeter } from "../pcm/create-level-meter";
import { PcmFrameQueue } from "../pcm/pcm-frame-queue";
import { QuietDetector } from "../pcm/quiet-detector";
import type { PcmCapture } from "../pcm/start-pcm-capture";
import type { InterimDraft, TranslationDraft } from "../recognition/recognition-token";
import { createSentenceJournal } from "../safekeeping/sentence-journal";
import type { SoundAccess } from "../sound-access";
import { createRecorderLease } from "./recorder-lease";
import { createSessionClock } from "./session-clock";
import { createSteadyClock } from "./steady-clock";
import { createTranscriptSegments, type WaitingSegment } from "./transcript-segments";

/** What the rooms of the engine report to each other, without knowing each other. */
export interface EngineEvents {
  /** The connection that was live is gone, or can't be trusted any more. */
  connectionLost(): void;
  /** The service may have given the recording to somebody else. `silentMs`: since the last sound. */
  leaseLapsed(silentMs: number): void;
  /** A frame of live sound has come, or a second has passed. */
  healthCheck(isQuiet: boolean): void;
  interrupt(code: string): void;
  translationRefused(): void;
}

const NOT_CONNECTED: ConnectionStatus = { display: false, mic: false };

/** The state of one recording. Its rooms change it; nothing outside of them sees it. */
export function createEngine(
  client: ApiClient,
  given: LiveRecordingOptions,
  handlers: RecordingHandlers,
  sound: SoundAccess,
) {
  const options = { ...given };
  const { sessionId, recorderId, memberId } = options;
  const clock = createSteadyClock();
  const ending = new AbortController();
  const statusListeners = new Set<(status: ConnectionStatus) => void>();
  let endCaptureStatus = () => {};
  let lastHeld: HeldAudioState = null;

  const engine = {
    client,
    options,
    handlers,
    sound,
    clock,
    session: createSessionClock(clock),
    queue: new PcmFrameQueue(),
    quiet: new QuietDetector(),
    meter: createLevelMeter(),
    renewals: createRenewalScheduler(),
    /** Aborted when nothing more is to be begun. */
    ending,
    events: {} as EngineEvents,

    lifecycle: "connecting" as LifecycleState,
    translation: effectiveTranslation(options),
    /** Grows whenever the live connection is replaced: what belongs to an older one no longer counts. */
    token: 0,
    /** The connection that is spoken to. */
    connection: null as LiveConnection | null,
    /** The connection that gets the sound; also while its last sound is sent and it is being finished. */
    route: null as LiveConnection | null,
    capture: null as CaptureSession | null,
    tap: null as PcmCapture | null,
    /** What is said until a connection can take it. */
    earlySound: options.earlySound ?? null,
    lastFrameAt: 0,
    /** Where the captured sound ends in the meeting. */
    captureEndMs: 0,
    uploader: null as AudioRecordingUploader | null,
    /** Resolves when it is clear whether the sound is saved. */
    audioReady: Promise.resolve() as Promise<void>,
    pauseWindow: null as PauseWindow | null,
    finishing: null as LiveConnection | null,
    backfills: [] as BackfillJob[],
    /** At most one of pausing, resuming, reconnecting and changing the connection. */
    operation: null as { done: Promise<void>; isBackground: boolean } | null,

    isIncomplete: false,
    isStopping: false,
    isSuspended: false,
    isTranslationRevoked: false,
    isReconfiguring: false,
    /** Sound gathers until the new connection is there. */
    isRenewing: false,
    /** Held sound is to get a connection of its own. */
    wantsBackfill: false,
    isCatchingUp: false,
    /** Ends the wait for a pause between two sentences. */
    quietReached: () => {},
    /** Ends the wait before the next try to reconnect. */
    retryNow: () => {},
    hasOpenedBackfill: false,
    finishesNow: false,
    hasRefusedFrames: false,

    interimDrafts: [] as InterimDraft[],
    translationDrafts: [] as TranslationDraft[],

    enter(state: LifecycleState): void {
      if (engine.lifecycle === state) return;
      engine.lifecycle = state;
      handlers.onLifecycle?.(state);
    },
    markIncomplete(): void {
      engine.isIncomplete = true;
      handlers.onIncomplete?.();
    },
    reportHeld(state: HeldAudioState): void {
      if (state === lastHeld) return;
      lastHeld = state;
      handlers.onHeldAudio?.(state);
    },
    clearDrafts(): void {
      engine.interimDrafts = [];
      engine.translationDrafts = [];
      engine.draft.notify();
    },
    assertWanted(token: number): void {
      const isOver = engine.isSuspended || engine.isStopping || ending.signal.aborted;
      if (isOver || token !== engine.token) throw new Error("capture_stopped");
    },
    /** To be asked after every wait: the world may have moved on. */
    assertCurrent(token: number): void {
      engine.assertWanted(token);
      if (engine.lease.hasLapsed()) throw new Error("recording_lease_expired");
    },
    /** Runs as the one operation; `isBackground` for what the member didn't ask for. */
    async run(work: () => Promise<void>, isBackground = false): Promise<void> {
      const operation = { done: work(), isBackground };
      engine.operation = operation;
      try {
        await operation.done;
      } finally {
        if (engine.operation === operation) engine.operation = null;
      }
    },
    /** Waits for a change of the connection that the member knows nothing of. */
    async backgroundDone(): Promise<void> {
      while (engine.operation?.isBackground) await engine.operation.done.catch(() => {});
    },

    setCapture(capture: CaptureSession | null): void {
      endCaptureStatus();
      engine.capture = capture;
      const tell = (status: ConnectionStatus) => {
        for (const listener of [...statusListeners]) listener(status);
      };
      endCaptureStatus = capture?.subscribeConnectionStatus(tell) ?? (() => {});
      if (!capture) tell(NOT_CONNECTED);
    },
    get connectionStatus(): ConnectionStatus {
      return engine.capture?.connectionStatus ?? NOT_CONNECTED;
    },
    subscribeConnectionStatus(listener: (status: ConnectionStatus) => void): () => void {
      statusListeners.add(listener);
      listener(engine.connectionStatus);
      return () => statusListeners.delete(listener);
    },

    lease: createRecorderLease({
      client,
      sessionId,
      recorderId,
      clock,
      isIncomplete: (): boolean => engine.isIncomplete,
      onOthers(nextSeq) {
        engine.segments.giveWay(nextSeq);
        for (const job of engine.backfills) {
          const numbers = job.seqEnd - job.seq;
          job.seq = engine.segments.takeNumbers(numbers);
          job.seqEnd = job.seq + numbers;
        }
      },
      onGrace: (grace) => handlers.onSttGrace?.(grace),
    }),
    segments: createTranscriptSegments({
      client,
      sessionId,
      recorderId,
      journal: memberId ? createSentenceJournal({ sessionId, memberId, recorderId }) : null,
      waiting: (): WaitingSegment[] => engine.route?.waiting() ?? [],
      onPersistence: (status) => handlers.onPersistence?.(status),
      onChanged: () => engine.draft.notify(),
      onFailed: () => handlers.onError("transcript_save_failed"),
      onFull: () => engine.events.interrupt("transcript_buffer_full"),
      onTranslationRefused: () => engine.events.translationRefused(),
    }),
    draft: createLiveDraftPublisher(
      client,
      sessionId,
      recorderId,
      (): LiveDraft => ({
        tail: engine.segments.tail.map((segment) => ({
          seq: segment.seq,
          speaker_key: segment.speaker_key,
          t_start_ms: segment.t_start_ms,
          t_end_ms: segment.t_end_ms,
          text_original: segment.text_ja,
          text_translation: segment.text_translated,
        })),
        interim: engine.interimDrafts.filter(({ text }) => text.trim()),
        translation: engine.translationDrafts.filter(
          ({ source, translated }) => source.trim() || translated.trim(),
        ),
      }),
    ),
  };
  return engine;
}

export type Engine = ReturnType<typeof createEngine>;

/** What is translated in fact; the choice stays while translation is switched off. */
export const effectiveTranslation = ({
  translation = { mode: "off" },
  translationEnabled,
}: Pick<LiveRecordingOptions, "translation" | "translationEnabled">): TranslationSetting =>
  translationEnabled === true ? translation : { mode: "off" };
