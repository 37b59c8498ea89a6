import type { ApiClient } from "@rurove/api-client/create-client";
import { getRecordingState, type RecordingRecoveryInfo } from "@rurove/api-client/resources/recording";
import { endSession } from "@rurove/api-client/resources/sessions";
import { useCallback, useEffect, useEffectEvent, useState } from "react";
import { isNotConfigured } from "../../minutes/wait/is-not-configured";
import { isTranscribing } from "../../recording-engine/transcribe-kept-sound";
import { refusalOf } from "../../service/refusal";
import { getWholeClient } from "../../service/registry";

const POLL_MS = 5000;

/** How an attempt to finish the meeting went wrong. */
export type RecoveryFailure =
  "noTranscript" | "notConfigured" | "generationFailed" | "alreadyRunning" | "unconfirmed" | "incident";

interface RecoveryOptions {
  sessionId: string;
  /** The meeting has its own page again */
  onOver: () => void;
}

/** Follows an interrupted recording, and can finish it with what was saved. */
export function useRecovery({ sessionId, onOver }: RecoveryOptions) {
  const [client] = useState(getWholeClient);
  const [recording, setRecording] = useState<RecordingRecoveryInfo | null>(null);
  const [hasWordsComing, setWordsComing] = useState(false);
  const [isMissing, setMissing] = useState(false);
  const [isUnreachable, setUnreachable] = useState(false);
  const [isWorking, setWorking] = useState(false);
  const [failure, setFailure] = useState<RecoveryFailure | null>(null);

  const take = useEffectEvent((answer: RecordingRecoveryInfo) => {
    // What holds the recorder gives way to whoever goes on.
    const isComing = answer.lease_active && isTranscribing(sessionId);
    setWordsComing(isComing);
    setRecording(isComing ? { ...answer, lease_active: false } : answer);
    setUnreachable(false);
    const isOver = answer.state === "stopped" && answer.session_status !== "failed";
    if (isOver && failure === null) onOver();
  });
  const refuse = useEffectEvent((error: unknown) => {
    if (refusalOf(error).kind === "notFound") setMissing(true);
    else setUnreachable(true);
  });
  // Its answer decides what may be done next, so it is waited for before the buttons work again.
  useEffect(() => {
    if (isWorking) return;
    let timer: ReturnType<typeof setTimeout>;
    let isStopped = false;
    const read = async () => {
      try {
        const answer = await getRecordingState(client, sessionId);
        if (!isStopped) take(answer);
      } catch (error) {
        if (!isStopped) refuse(error);
      }
      if (!isStopped) timer = setTimeout(read, POLL_MS);
    };
    void read();
    return () => {
      isStopped = true;
      clearTimeout(timer);
    };
  }, [client, sessionId, isWorking]);

  /** Ends the meeting and has its minutes drafted. */
  const finish = useCallback(async () => {
    setWorking(true);
    setFailure(null);
    const problem = await tryToFinish(client, sessionId, (recording?.transcript_count ?? 0) > 0);
    setFailure(problem);
    setWorking(false);
    if (!problem) onOver();
  }, [client, sessionId, recording, onOver]);

  return { recording, hasWordsComing, isMissing, isUnreachable, isWorking, failure, finish };
}

async function tryToFinish(
  client: ApiClient,
  sessionId: string,
  hasTranscript: boolean,
): Promise<RecoveryFailure | null> {
  try {
    const { status, failure_reason } = await endSession(client, sessionId);
    if (status === "stopped") return hasTranscript ? null : "noTranscript";
    if (status !== "failed") return null;
    return hasTranscript && isNotConfigured(failure_reason) ? "notConfigured" : "generationFailed";
  } catch (error) {
    const { kind } = refusalOf(error);
    if (kind === "incident") return "incident";
    return kind === "conflict" ? "alreadyRunning" : "unconfirmed";
  }
}
