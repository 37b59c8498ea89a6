import type { PcmBytes } from "../pcm/pcm-frame";
import { buildConfigMessage, type RecognitionConnectParams } from "./recognition-config";
import {
  type InterimDraft,
  isMarker,
  type RecognitionToken,
  readToken,
  type TranslationDraft,
  type Utterance,
} from "./recognition-token";
import { TranslationTurnAssembler } from "./translation-turn-assembler";
import { UtteranceAssembler } from "./utterance-assembler";

const CONNECT_TIMEOUT_MS = 15_000;
export const FINISH_TIMEOUT_MS = 15_000;
/** 16 seconds of audio: whoever is that far behind doesn't catch up. */
const MAX_BUFFERED_BYTES = 512_000;

export type RecognitionStatus = "connecting" | "connected" | "disconnected" | "error";

export interface RecognitionHandlers {
  /** All of them, for those who watch over the connection. */
  onTokens?(tokens: readonly RecognitionToken[]): void;
  onInterim?(text: string, speaker: string): void;
  onInterimDrafts?(drafts: InterimDraft[]): void;
  onTranslationDrafts?(drafts: TranslationDraft[]): void;
  /** Once for each utterance, in the order in which they were spoken; the draft with the id is now history. */
  onFinal?(utterance: Utterance, draftId?: string): void;
  onStatus?(status: RecognitionStatus): void;
  onError?(message: string): void;
}

export type SocketFactory = (url: string) => WebSocket;

interface Stop {
  promise: Promise<void>;
  settle(failure: string | null): void;
}

/** One connection to the speech service: sends the audio and makes utterances of what comes back. */
export class RecognitionClient {
  readonly #handlers: RecognitionHandlers;
  readonly #openSocket: SocketFactory;
  #socket: WebSocket | null = null;
  #isStopping = false;
  #isFinished = false;
  #stop: Stop | null = null;
  #failure: string | null = null;
  #finalizedMs: number | null = null;
  #turns: TranslationTurnAssembler | null = null;
  readonly #utterances = new UtteranceAssembler((utterance) => this.#handlers.onFinal?.(utterance));

  constructor(
    handlers: RecognitionHandlers,
    { socketFactory = (url) => new WebSocket(url) }: { socketFactory?: SocketFactory } = {},
  ) {
    this.#handlers = handlers;
    this.#openSocket = socketFactory;
  }

  /** Whether audio can be sent. */
  get open(): boolean {
    return (
      !this.#isStopping && !this.#failure && !this.#isFinished && this.#socket?.readyState === WebSocket.OPEN
    );
  }

  /** Whether its end was asked for. */
  get isEnding(): boolean {
    return this.#isStopping;
  }

  /** Said for certain, but not handed over: it may get more words, or its translation. */
  get waiting(): Utterance[] {
    return (this.#turns ?? this.#utterances).waiting;
  }

  /** How much of the audio the service has finished with; null before the first word of it. */
  get finalizedMs(): number | null {
    return this.#finalizedMs;
  }

  /** What waits in the socket. */
  get bufferedBytes(): number {
    return this.#socket?.bufferedAmount ?? 0;
  }

  /** Resolves when audio can be sent. */
  async connect(params: RecognitionConnectParams): Promise<void> {
    const config = buildConfigMessage(params);
    if (config.translation) {
      this.#turns = new TranslationTurnAssembler(
        (utterance, draftId) => this.#handlers.onFinal?.(utterance, draftId),
        () => this.#publishTranslationDrafts(),
      );
    }
    this.#handlers.onStatus?.("connecting");
    const socket = this.#openSocket(params.websocketUrl);
    this.#socket = socket;

    await new Promise<void>((resolve, reject) => {
      const fail = (message: string) => {
        clearTimeout(timer);
        reject(new Error(message));
      };
      const timer = setTimeout(() => {
        this.#failure = "recognition connection timed out";
        socket.close();
        reject(new DOMException(this.#failure, "TimeoutError"));
      }, CONNECT_TIMEOUT_MS);
      socket.onopen = () => {
        clearTimeout(timer);
        // Somebody may have given up on the connection meanwhile.
        if (this.#socket !== socket) return;
        socket.send(JSON.stringify(config));
        this.#handlers.onStatus?.("connected");
        resolve();
      };
      socket.onmessage = ({ data }) => this.#read(data);
      socket.onerror = () => {
        this.#fail("recognition connection error");
        fail("recognition connection error");
      };
      socket.onclose = ({ code }) => {
        this.#closed(code);
        fail(this.#failure ?? "recognition closed before opening");
      };
    });
  }

  /** False when the frame could not be sent and none after it will be. */
  sendAudio(pcm: PcmBytes): boolean {
    if (!this.open) return false;
    if (this.bufferedBytes > MAX_BUFFERED_BYTES) return this.#giveUp("recognition_backpressure");
    try {
      this.#socket?.send(pcm);
      return true;
    } catch {
      return this.#giveUp("recognition connection error");
    }
  }

  /** Keeps a connection that gets no audio for a while. */
  keepAlive(): void {
    if (this.open) this.#socket?.send('{"type":"keepalive"}');
  }

  /** Ends the audio and resolves when the service has sent its last words. */
  disconnect(timeoutMs = FINISH_TIMEOUT_MS): Promise<void> {
    if (this.#stop) return this.#stop.promise;
    this.#isStopping = true;
    if (this.#isFinished) {
      this.abort();
      return Promise.resolve();
    }
    if (this.#failure || this.#socket?.readyState !== WebSocket.OPEN) {
      const reason = this.#failure ?? "recognition closed before finished";
      this.abort();
      return Promise.reject(new Error(reason));
    }
    const { promise } = this.#beginStop(timeoutMs);
    // The end of the audio
    this.#socket.send("");
    return promise;
  }

  /** Closes at once. What was final is handed over all the same. */
  abort(): void {
    this.#isStopping = true;
    this.#commit();
    this.#clearInterim();
    this.#stop?.settle("recognition interrupted");
    const socket = this.#socket;
    this.#socket = null;
    socket?.close();
  }

  #beginStop(timeoutMs: number): Stop {
    const { promise, resolve, reject } = withResolvers();
    const timer = setTimeout(() => stop.settle("recognition finalization timed out"), timeoutMs);
    const stop: Stop = {
      promise,
      settle: (failure) => {
        if (this.#stop !== stop) return;
        this.#stop = null;
        clearTimeout(timer);
        const socket = this.#socket;
        this.#socket = null;
        this.#failure ??= failure;
        socket?.close(1000, failure ? "finalization failed" : "finished");
        if (failure) reject(new Error(failure));
        else resolve();
      },
    };
    this.#stop = stop;
    return stop;
  }

  #read(data: unknown): void {
    const message = parseObject(data);
    if (!message) return;
    if (typeof message.error_code === "number") {
      this.#fail(
        typeof message.error_message === "string" && message.error_message
          ? message.error_message
          : "recognition service error",
      );
      this.#handlers.onStatus?.("error");
      return;
    }
    if (Number.isFinite(message.final_audio_proc_ms)) {
      this.#finalizedMs = Math.max(this.#finalizedMs ?? 0, message.final_audio_proc_ms as number);
      this.#turns?.noteFinalAudio(this.#finalizedMs);
    }
    if (Array.isArray(message.tokens) && (message.tokens.length || !message.finished))
      this.#readTokens(message.tokens);
    if (message.finished !== true) return;
    this.#isFinished = true;
    this.#commit();
    if (this.#turns) this.#publishTranslationDrafts();
    else this.#clearInterim();
    this.#stop?.settle(null);
    this.#handlers.onStatus?.("disconnected");
  }

  #readTokens(raw: readonly unknown[]): void {
    const all = raw.map(readToken).filter((token) => token !== null);
    this.#handlers.onTokens?.(all);
    const tokens = all.filter(({ text }) => !isMarker(text));
    const open = tokens.filter((token) => !token.is_final);
    const finals = tokens.filter((token) => token.is_final);
    if (this.#turns) {
      this.#turns.resetDrafts();
      for (const token of finals) this.#turns.add(token);
      this.#turns.flushReady();
      this.#turns.setDraftTokens(open);
      this.#publishTranslationDrafts();
      return;
    }
    for (const token of finals) if (token.translation_status !== "translation") this.#utterances.add(token);
    const drafts = this.#utterances.draftsWith(open);
    const last = drafts.at(-1);
    this.#handlers.onInterimDrafts?.(drafts);
    this.#handlers.onInterim?.(last?.text ?? "", last?.speaker ?? "");
  }

  #publishTranslationDrafts(): void {
    const drafts = this.#turns?.drafts ?? [];
    const last = drafts.at(-1);
    this.#handlers.onTranslationDrafts?.(drafts);
    this.#handlers.onInterim?.(last?.source ?? "", last?.speaker ?? "");
  }

  /** Nothing final is lost, whatever ends the connection. */
  #commit(): void {
    this.#turns?.finish();
    this.#utterances.commit();
  }

  #clearInterim(): void {
    if (this.#turns) return;
    this.#handlers.onInterimDrafts?.([]);
    this.#handlers.onInterim?.("", "");
  }

  #fail(message: string): void {
    this.#failure = message;
    this.#handlers.onError?.(message);
    this.#stop?.settle(message);
  }

  #giveUp(message: string): false {
    this.#failure = message;
    this.#handlers.onError?.(message);
    this.abort();
    return false;
  }

  #closed(code: number): void {
    this.#socket = null;
    if (this.#isFinished) {
      this.#handlers.onStatus?.("disconnected");
      return;
    }
    this.#commit();
    this.#clearInterim();
    this.#failure ??= "recognition closed before finished";
    this.#stop?.settle(this.#failure);
    if (this.#isStopping) this.#handlers.onError?.(this.#failure);
    else if (code === 1000) this.#handlers.onStatus?.("disconnected");
    else {
      this.#handlers.onStatus?.("error");
      this.#handlers.onError?.(`recognition connection closed (code ${code})`);
    }
  }
}

function parseObject(data: unknown): Record<string, unknown> | null {
  try {
    const value: unknown = JSON.parse(String(data));
    return typeof value === "object" && !Array.isArray(value) ? (value as Record<string, unknown>) : null;
  } catch {
    return null;
  }
}

function withResolvers() {
  let resolve = () => {};
  let reject = (_error: Error) => {};
  const promise = new Promise<void>((onResolve, onReject) => {
    resolve = onResolve;
    reject = onReject;
  });
  return { promise, resolve, reject };
}
