import type { ApiClient } from "@rurove/api-client/create-client";
import {
  type GraceTime,
  postRecordingAction,
  type RecordingAction,
  type RecordingLease,
} from "@rurove/api-client/resources/recording";
import type { KeptOwner } from "../../kept-here/kept-database";
import { findUnkeptSince } from "../../kept-here/unkept-since";
import { askAgain } from "../../service/ask-again";
import type { SttGrace } from "../live-recording";
import { cancelLostStarts } from "./cancelled-starts";
import { isRefusal } from "./failures";
import {
  findLostRecorders,
  forgetRecorder,
  holdRecorder,
  isRecording,
  loseRecorder,
  type Recorder,
} from "./lost-recorders";
import type { SteadyClock } from "./steady-clock";
import { withinTime } from "./within-time";

/** The service gives the recording to somebody else once it hasn't heard from this page for so long. */
const LEASE_MS = 30_000;
const FAREWELL_MS = 3000;

/** Those that the service may not have heard yet. */
const farewells = new Set<Promise<void>>();

/**
 * Before somebody records here: whoever has just left another recording still holds it for the service, which lets a
 * member record one meeting at a time. Nobody is kept waiting for a service that doesn't answer.
 */
export const farewellsHeard = (): Promise<unknown> =>
  withinTime(() => Promise.all(farewells), FAREWELL_MS, "capture_stopped").catch(() => {});

const addFarewell = (farewell: Promise<void>): void => {
  const heard = farewell.finally(() => farewells.delete(heard));
  farewells.add(heard);
};

/** Nobody records with it any more. Where somebody begins again meanwhile, as after a failed start, the rest isn't said. */
async function giveBack(client: ApiClient, recorder: Recorder, incomplete = false): Promise<void> {
  const { sessionId, recorderId } = recorder;
  const request = { recorder_id: recorderId, action: "interrupt", incomplete } as const;
  loseRecorder(recorder);
  try {
    await askAgain(async () => {
      if (!isRecording(recorder)) await postRecordingAction(client, sessionId, request, { keepalive: true });
    });
  } catch (error) {
    // A service that isn't reached is told before the next recording.
    if (!isRefusal(error)) return;
  }
  if (!isRecording(recorder)) forgetRecorder(recorder);
}

/** What killed pages couldn't say, and what the service didn't hear: it would wait half a minute for each. */
export function sayLostFarewells(client: ApiClient, owner: KeptOwner): void {
  addFarewell(cancelLostStarts(client));
  addFarewell(
    findLostRecorders(owner).then(async (lost) => {
      const say = async (recorder: Recorder) =>
        giveBack(client, recorder, (await findUnkeptSince(client, recorder.sessionId)) !== null);
      await Promise.all(lost.map(say));
    }),
  );
}

export type RecorderAction = RecordingAction["action"];
export type Renewal = NonNullable<RecordingAction["renewal"]>;

interface Options {
  client: ApiClient;
  sessionId: string;
  recorderId: string | undefined;
  owner: KeptOwner | undefined;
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
  owner,
  clock,
  isIncomplete,
  onOthers,
  onGrace,
  onReached,
}: Options) {
  const recorder: Recorder | null = recorderId ? { sessionId, recorderId, ...owner } : null;
  let epoch = 0;
  let deadline = clock.now() + LEASE_MS;
  /** One action after the other: the service takes each as the newest state. */
  let last: Promise<unknown> = Promise.resolve();
  /** Those that the service hasn't answered yet. */
  const asked = new Set<Promise<RecordingLease>>();
  /** After a stop there is nothing left to say farewell to. */
  let isGivenBack = false;
  let farewell: Promise<void> | null = null;

  async function send(action: RecorderAction, renewal?: Renewal): Promise<RecordingLease | null> {
    // Whoever was at work when the recording was left may notice it late, and would take the recorder back.
    if (farewell) throw new Error("capture_stopped");
    if (!recorder) return null;
    const sentAt = clock.now();
    const request = {
      recorder_id: recorder.recorderId,
      action,
      incomplete: isIncomplete(),
      ...(action === "recording" && { expected_epoch: epoch }),
      renewal,
    };
    if (action === "claim") holdRecorder(recorder);
    const asking = postRecordingAction(client, sessionId, request);
    asked.add(asking);
    const answer = await asking.finally(() => asked.delete(asking));
    if (action === "stop") {
      isGivenBack = true;
      forgetRecorder(recorder);
    }
    if (action === "claim") {
      if (answer.epoch > epoch + 1) onOthers(answer.next_seq);
      epoch = answer.epoch;
    }
    deadline = Math.max(deadline, sentAt + LEASE_MS);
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

  async function sayFarewell(): Promise<void> {
    if (!recorder) return;
    const incomplete = isIncomplete();
    const say = async () => {
      if (!isGivenBack) await giveBack(client, recorder, incomplete);
    };
    const overtaken = [...asked];
    // At once: the page may be gone before an answer could come.
    await say();
    await Promise.allSettled(overtaken);
    // The service may have heard what was on its way after the farewell.
    if (overtaken.length > 0) await say();
  }

  const hasLapsed = () => recorderId !== undefined && clock.now() > deadline;

  return {
    get epoch() {
      return epoch;
    },
    post,
    /** Tells the service that somebody is still here. That changes nothing, so nothing waits for its answer. */
    beat: () => send("heartbeat"),
    /**
     * For a new connection, as long as the signal says that it is wanted. Without a recorder there is nobody to ask,
     * and the connections are only counted.
     */
    async claim(signal: AbortSignal, renewal?: Renewal): Promise<RecordingLease | null> {
      const answer = await askAgain(() => post("claim", renewal), signal);
      if (!answer) epoch += 1;
      return answer;
    },
    /** Nobody at this page records any more. It is the recorder's last word: whatever is posted afterwards fails. */
    leave(): Promise<void> {
      if (farewell) return farewell;
      farewell = sayFarewell();
      addFarewell(farewell);
      return farewell;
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
