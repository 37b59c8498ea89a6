import type { GlossaryTerm } from "@rurove/api-client/resources/glossary";
import type { KeptOwner } from "../kept-here/kept-database";
import type { TranslationSetting } from "../languages/translation-setting";
import type { AudioPersistenceStatus } from "./audio-upload/audio-persistence-status";
import type { CaptureMode, CaptureSourceKind } from "./capture/capture-mode";
import type { CaptureSession, ConnectionStatus, MicOptions } from "./capture/capture-session";
import type { EarlySound } from "./pcm/early-sound";
import type { RecognitionStatus } from "./recognition/recognition-client";
import type { InterimDraft, TranslationDraft, Utterance } from "./recognition/recognition-token";

/** What the page and the engine say to each other. */
export interface LiveRecordingOptions extends MicOptions {
  sessionId: string;
  /** Names this page towards the service. Without one nobody else can be kept from recording the same meeting. */
  recorderId?: string;
  /** Whose words and sound this computer keeps for the service. Without it they don't outlive the page. */
  owner?: KeptOwner;
  /** Aborts the recording. */
  signal?: AbortSignal;
  mode: CaptureMode;
  /** Opened before the start, while the member was still greeting people; the engine closes it. */
  preparedCapture?: CaptureSession;
  /** What is said there since somebody has asked for the recording; the engine goes on with it, or ends it. */
  earlySound?: EarlySound;
  sourceLanguage: string | null;
  translation?: TranslationSetting;
  translationEnabled?: boolean;
  context?: string | null;
  /** Only a connection to the speech service waits for it. */
  glossary?: readonly GlossaryTerm[] | Promise<readonly GlossaryTerm[]>;
  saveAudio: boolean;
}

export type ReconfigurationPatch = Partial<
  Pick<LiveRecordingOptions, "sourceLanguage" | "translation" | "translationEnabled" | "context">
>;

export type LifecycleState =
  "connecting" | "recording" | "pausing" | "paused" | "reconnecting" | "interrupted" | "stopped";

/**
 * Sound is kept because nothing can take it, or is being transcribed after that. "full": there is no room for any more
 * of it, and what is said is lost.
 */
export type HeldAudioState = "holding" | "full" | "catching-up" | null;

/** A stretch of the meeting that has no words yet. */
export interface WaitingSound {
  /** The numbers of its sentences are lower. */
  seqEnd: number;
  startMs: number;
  endMs: number;
}

export interface LiveFinal extends Utterance {
  /** Its number in the stored transcript, and its place there. */
  seq: number;
  /** The connection was replaced before this, because it had become bad. */
  autoRenewed?: true;
  /** From sound that was held; belongs above what was said since. */
  backfilled?: true;
}

export interface TranscriptPersistenceStatus {
  state: "saved" | "saving" | "error";
  pending: number;
  lastSavedAt: number | null;
}

export interface SttGrace {
  endsAt: string;
  secondsLeft: number;
}

export interface RecordingHandlers {
  onInterim(text: string, speaker: string): void;
  onFinal(final: LiveFinal, draftId?: string): void;
  /** How loud it is, from 0 to 1. */
  onLevel(level: number): void;
  onStatus(status: RecognitionStatus): void;
  /** A code with a text in the catalog. */
  onError(code: string): void;
  onInterimDrafts?(drafts: InterimDraft[]): void;
  onTranslationDrafts?(drafts: TranslationDraft[]): void;
  onLifecycle?(state: LifecycleState): void;
  onPersistence?(status: TranscriptPersistenceStatus): void;
  /** Something was said that the transcript will lack. */
  onIncomplete?(): void;
  onAudioPersistence?(status: AudioPersistenceStatus): void;
  onSourceMuted?(muted: boolean): void;
  /** It was to be recorded too, and the recording goes on without it. */
  onMicUnavailable?(code: string): void;
  onHeldAudio?(state: HeldAudioState): void;
  /** Without a connection and with a disk that takes nothing, a few minutes find room in memory. */
  onUnkept?(isUnkept: boolean): void;
  /** About every second while there is any, from the oldest; at last with none. */
  onWaitingSound?(stretches: readonly WaitingSound[]): void;
  /** While stopping: how much sound still waits for its transcript, then null. */
  onFinishing?(outstandingMs: number | null): void;
  /** Until when a pause keeps the connection. */
  onPauseWindow?(until: number | null): void;
  /** The month's minutes are used up; null when there are some again. */
  onSttGrace?(grace: SttGrace | null): void;
  onTranslationRevoked?(): void;
  /** Every few seconds while the service answers, also while speech can't be recognised. */
  onReached?(): void;
}

/** What becomes of a recording's sound when nobody waits for it: "left" is sent later, and gets its last words. */
export type FateOfSound = "dropped" | "left";

export interface RecordingController {
  /** What the recording really does, whatever was asked of it last. */
  readonly lifecycle: LifecycleState;
  /** How far the meeting is: this computer may have kept more of it than the service knows. */
  readonly nowMs: number;
  readonly hasVideo: boolean;
  setMic(options: MicOptions): Promise<void>;
  connectSource(kind: CaptureSourceKind): Promise<void>;
  setMode(mode: CaptureMode): Promise<void>;
  reconfigure(patch: ReconfigurationPatch): Promise<void>;
  readonly connectionStatus: ConnectionStatus;
  subscribeConnectionStatus(listener: (status: ConnectionStatus) => void): () => void;
  /** By itself it drops the sound that was recorded. */
  abort(sound?: FateOfSound): void;
  handlePowerEvent(event: "suspend" | "resume"): void;
  setLiveSharing(on: boolean): void;
  /** Absent when the sound isn't saved, which may turn out only while it is recorded. */
  finalizeAudio?(): Promise<void>;
  /** What the service lacks lies on this computer, and is sent from there when this page has gone. */
  readonly isRestKept: boolean;
  pause(): Promise<void>;
  resume(): Promise<void>;
  /** Keeps an interrupted recording from being given up. */
  keepWaiting(): void;
  stop(options?: { acceptIncomplete?: boolean }): Promise<void>;
  /** While stopping: doesn't wait any longer for the transcript of held sound. */
  finishNow(): void;
}
