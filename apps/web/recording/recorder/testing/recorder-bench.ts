import { createApiClient } from "@rurove/api-client/create-client";
import type { RecordingRecoveryInfo } from "@rurove/api-client/resources/recording";
import { vi } from "vitest";
import type { CaptureMode } from "../../../recording-engine/capture/capture-mode";
import type {
  CaptureOptions,
  CaptureSession,
  ConnectionStatus,
} from "../../../recording-engine/capture/capture-session";
import { createCapturePreparation } from "../../../recording-engine/capture/create-capture-preparation";
import type {
  LifecycleState,
  LiveRecordingOptions,
  RecordingController,
  RecordingHandlers,
} from "../../../recording-engine/live-recording";
import { registerApiClient } from "../../../service/registry";
import { createLiveRecorder } from "../create-live-recorder";
import { LIVE_LIMITS } from "../limits";
import type { LiveNews } from "../recorder-core";
import type { MeetingPlan } from "../start-recording";

/** An answer, a refusal, or what happens when the request comes. */
type Reply = object | { status: number; key?: string } | (() => Promise<object>);

const GOOD: Record<string, Reply> = {
  "POST sessions": { id: "m1" },
  "POST sessions/m1/end": { status: "stopped" },
  "POST sessions/m1/cancel-start": {},
  "GET sessions/m1/recording": { state: "recording", session_status: "recording" },
  "GET glossary/sessions/m1": { terms: [] },
  "GET minutes/m1/review": { minutes: null },
};

export const PLAN: MeetingPlan = {
  folderId: "f1",
  title: "Weekly",
  isTitleAutomatic: false,
  context: null,
  linkedId: null,
  sourceLanguage: "ja",
  translation: { mode: "off" },
  translationEnabled: false,
  saveAudio: true,
};

/** A microphone that can't be had is the reason why. */
export const sources = { microphone: "ready" as "ready" | "mic_not_found" };

const openSources = async (_mode: CaptureMode, options?: CaptureOptions): Promise<CaptureSession> => {
  if (sources.microphone !== "ready") options?.onMicUnavailable?.(sources.microphone);
  const stream = {} as MediaStream;
  options?.onHeard?.(stream);
  let isActive = true;
  const status = { display: true, mic: true };
  return {
    isActive: () => isActive,
    setInterruptionHandler() {},
    setMutedHandler() {},
    mode: "pc-and-mic",
    stream,
    connectionStatus: status,
    subscribeConnectionStatus(listener) {
      listener(status);
      return () => {};
    },
    hasVideo: false,
    setMic: async () => {},
    async setMode(mode) {
      if (mode !== "pc-only" && sources.microphone !== "ready") throw new Error(sources.microphone);
    },
    connectSource: async () => {},
    restMicrophone: async () => {},
    wakeMicrophone: async () => {},
    stop() {
      isActive = false;
    },
  };
};

/** A recorder with nothing real behind it: a service that answers from a list, and an engine that does as it is told. */
export function openRecorderBench(
  replies: Record<string, Reply | Reply[]> = {},
  resumed: RecordingRecoveryInfo | null = null,
) {
  const requests: string[] = [];
  const queues = new Map(
    Object.entries({ ...GOOD, ...replies }).map(([request, reply]) => [request, [reply].flat()]),
  );
  const client = createApiClient({
    baseUrl: "",
    async fetch(url, { method }) {
      const request = `${method} ${url.replace("/api/v1/", "")}`;
      requests.push(request);
      const queue = queues.get(request) ?? [];
      const reply = queue.length > 1 ? queue.shift() : queue[0];
      const answer = typeof reply === "function" ? await reply() : reply;
      if (!answer) throw new TypeError(`No reply to ${request}`);
      if (!("status" in answer) || typeof answer.status !== "number") return Response.json(answer);
      const details = { message_key: (answer as { key?: string }).key };
      return Response.json({ error: { code: "refused", details } }, { status: answer.status });
    },
  });
  registerApiClient(client);

  const engine = {
    lifecycle: "recording" as LifecycleState,
    handlers: {} as RecordingHandlers,
    options: {} as LiveRecordingOptions,
    enter(state: LifecycleState) {
      engine.lifecycle = state;
      engine.handlers.onLifecycle?.(state);
    },
    /** What the clock of the meeting reads */
    nowMs: () => 0,
    controller: {
      get nowMs() {
        return engine.nowMs();
      },
      get lifecycle() {
        return engine.lifecycle;
      },
      pause: vi.fn(async () => engine.enter("paused")),
      resume: vi.fn(async () => engine.enter("recording")),
      stop: vi.fn(async () => engine.enter("stopped")),
      abort: vi.fn(),
      keepWaiting: vi.fn(),
      setMic: vi.fn(async () => {}),
      setMode: vi.fn(async () => {}),
      connectSource: vi.fn(async () => {}),
      reconfigure: vi.fn(async () => {}),
      finalizeAudio: vi.fn(async () => {}),
      handlePowerEvent: vi.fn(),
      subscribeConnectionStatus: (_listener: (status: ConnectionStatus) => void) => () => {},
    },
  };
  const startEngine = vi.fn(async (_client, options: LiveRecordingOptions, handlers: RecordingHandlers) => {
    Object.assign(engine, { options, handlers });
    return engine.controller as unknown as RecordingController;
  });

  const news: LiveNews[] = [];
  const openReview = vi.fn();
  const notifyPresenceCheck = vi.fn();
  const recorder = createLiveRecorder({
    client,
    owner: { userId: "misaki", orgId: "komorebi" },
    resumed,
    transcript: {
      onFinal() {},
      onInterim() {},
      onInterimDrafts() {},
      onTranslationDrafts() {},
      onWaitingSound() {},
    },
    limits: LIVE_LIMITS,
    startEngine,
    capture: createCapturePreparation(openSources),
    tell: (item) => news.push(item),
    notifyPresenceCheck,
    openReview,
  });
  return {
    recorder,
    engine,
    startEngine,
    requests,
    news,
    openReview,
    notifyPresenceCheck,
    close: recorder.open(),
  };
}
