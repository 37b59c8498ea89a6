import type { ApiClient } from "@rurove/api-client/create-client";
import {
  type GraceTime,
  postRecordingAction,
  type RecordingAction,
  type RecordingLease,
} from "@rurove/api-client/resources/recording";
import type { SttGrace } from "../live-recording";
import type { SteadyClock } from "./steady-clock";

/** The service gives the recording to somebody else once it hasn't heard from this page for so long. */
const LEASE_MS = 30_000;

export type RecorderAction = RecordingAction["action"];
export type Renewal = NonNullable<RecordingAction["renewal"]>;

interface Options {
  client: ApiClient;
  sessionId: string;
  recorderId: string | undefined;
  clock: SteadyClock;
  isIncomplete: () => boolean;
  /** Others have recorded since the last claim, and the service has sentences up to this number. */
  onOthers: (nextSeq: number) => void;
  onGrace: (grace: SttGrace | null) => void;
  /** The service has answered. */
  onReached: () => void;
}

/** The right to record the meeting: claimed for every connection, and kept by telling the service what happens. */
export function createRecorderLease({
  client,
  sessionId,
  recorderId,
  clock,
  isIncomplete,
  onOthers,
  onGrace,
  onReached,
}: Options) {
  let epoch = 0;
  let deadline = clock.now() + LEASE_MS;
  /** One action after the other: the service takes each as the newest state. */
  let last: Promise<unknown> = Promise.resolve();

  async function send(action: RecorderAction, renewal?: Renewal): Promise<RecordingLease | null> {
    if (!recorderId) return null;
    const sentAt = clock.now();
    const answer = await postRecordingAction(client, sessionId, {
      recorder_id: recorderId,
      action,
      incomplete: isIncomplete(),
      ...(action === "recording" && { expected_epoch: epoch }),
      renewal,
    });
    if (action === "claim") {
      if (answer.epoch > epoch + 1) onOthers(answer.next_seq);
      epoch = answer.epoch;
    }
    deadline = sentAt + LEASE_MS;
    noteGrace(answer);
    onReached();
    return answer;
  }

  function noteGrace(answer: GraceTime): void {
    if (answer.stt_grace_ends_at === undefined) return;
    const endsAt = answer.stt_grace_ends_at;
    const secondsLeft = () =>
      answer.stt_grace_seconds_left ?? Math.max(0, Math.ceil((Date.parse(endsAt ?? "") - Date.now()) / 1000));
    onGrace(endsAt ? { endsAt, secondsLeft: secondsLeft() } : null);
  }

  function post(action: RecorderAction, renewal?: Renewal): Promise<RecordingLease | null> {
    const sent = last.then(() => send(action, renewal));
    last = sent.catch(() => {});
    return sent;
  }

  const hasLapsed = () => recorderId !== undefined && clock.now() > deadline;

  return {
    get epoch() {
      return epoch;
    },
    post,
    /** For a new connection. Without a recorder there is nobody to ask, and the connections are only counted. */
    async claim(renewal?: Renewal): Promise<RecordingLease | null> {
      const answer = await post("claim", renewal);
      if (!answer) epoch += 1;
      return answer;
    },
    /** The farewell of a page that may be gone before an answer could come. */
    sayInterrupted(): void {
      if (!recorderId) return;
      const request = { recorder_id: recorderId, action: "interrupt", incomplete: true } as const;
      postRecordingAction(client, sessionId, request, { keepalive: true }).catch(() => {});
    },
    /** Nobody has taken the recording away, as far as this page can know. */
    extend(): void {
      deadline = clock.now() + LEASE_MS;
    },
    hasLapsed,
    assertHeld(): void {
      if (hasLapsed()) throw new Error("recording_lease_expired");
    },
    noteGrace,
  };
}

export type RecorderLease = ReturnType<typeof createRecorderLease>;
