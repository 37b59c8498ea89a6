import type { HttpBindings } from "@hono/node-server";
import type { LiveDraft } from "@rurove/api-client/resources/live-draft";
import type { Hono } from "hono";
import type { WebSocket } from "ws";
import type { AudioStorage } from "./audio/audio-storage";
import type { createAnswerOnce } from "./server/answer-once";
import type { EventHub } from "./server/event-hub";
import type { Segment } from "./store/records/meetings";
import type { Member, SignIn, User } from "./store/records/people";
import type { Store } from "./store/store";

/** What a resource works with. */
export interface Service {
  /** `http://localhost:<port>`: web pages and API. */
  origin: string;
  /** Of the sockets that hear speech. */
  speechOrigin: string;
  /** For what is too large for the store; emptied whenever the store is. */
  filesFolder: string;
  store: Store;
  /** Timers that end with the service and with a reset; the store is saved after each run. */
  later(ms: number, work: () => unknown): void;
  every(ms: number, work: () => unknown): void;
  /** Where recorded audio is fetched from. */
  audioStorage: AudioStorage;
  /** What is said in running recordings, for those who listen to a shared one. */
  live: EventHub<LiveEvent>;
  answerOnce: ReturnType<typeof createAnswerOnce>;
  /** Features that are paused at present, see `refuseWhilePaused`. */
  incidents: Set<Incident>;
}

export type LiveEvent = { draft: LiveDraft } | { segments: Segment[] };

export const INCIDENTS = [
  "recording",
  "translation",
  "import_audio",
  "import_transcript",
  "meeting_bot",
  "transcript_edit",
  "minutes",
  "template_from_notes",
  "connectors",
  "assistant",
] as const;
export type Incident = (typeof INCIDENTS)[number];

/**
 * What a function of the client gets from the service. Routes answer with it, so that the compiler holds both ends of
 * the wire against each other.
 */
export type AnswerTo<Ask extends (...given: never[]) => Promise<unknown>> = Awaited<ReturnType<Ask>>;

/** `member` is the caller in the organisation that the session is in; not set under `auth/`. */
export interface Env {
  Bindings: HttpBindings;
  Variables: { signIn: SignIn; user: User; member: Member };
}

/**
 * One resource of the service. Its file exports a factory `(service) => Resource`, registered in `resources/index.ts`;
 * what is not worth storing lives in the factory's closure.
 */
export interface Resource {
  /** Adds its part of the example data to the store; the resources before it have added theirs. */
  seed?(): void;
  /** Accounts and the like, without which nobody could use even an empty service. */
  essential?: boolean;
  /** Runs after each start, with stored data or new, and after a reset: the place for timers. */
  start?(): void;
  /** Requests under `/api/v1`. A thrown `Refusal` becomes the answer. */
  routes?(api: Hono<Env>): void;
  /** Requests under `/_control`, by which tests and people make the faults of the real world happen. */
  levers?(control: Hono<Env>): void;
  /** Pages for the system browser. */
  pages?(web: Hono<Env>): void;
  socket?: {
    path: string;
    /** False lets connections fail before they open. */
    accepts(): Promise<boolean>;
    connect(socket: WebSocket): void;
  };
}
