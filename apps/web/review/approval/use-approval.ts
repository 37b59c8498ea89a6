import { ApiClientError } from "@rurove/api-client/create-client";
import { approveMinutes, getMinutesReview, type MinutesReview } from "@rurove/api-client/resources/minutes";
import { useState } from "react";
import { changeErrorCode } from "../../meeting-actions/meeting-change";
import { getApiClient } from "../../service/registry";
import { whoChangedIt } from "../../service/who-changed-it";
import type { Minutes, MinutesEditing } from "../editing/use-minutes-editing";

type Step = "asking" | "approving" | "done" | null;

export interface Approval {
  step: Step;
  /** What is being approved, or has been */
  minutes: Minutes;
  errorCode: string | null;
  /** Somebody else was faster: what is on the screen now has to be looked at first. */
  notice: "reloaded" | { reloadFailed: string } | null;
  isBusy: boolean;
  /** Saves what was typed, and asks. */
  begin(): void;
  confirm(): void;
  close(): void;
}

interface ApprovalOptions {
  minutes: Minutes;
  sessionId: string;
  editing: MinutesEditing;
  onReview: (review: MinutesReview) => void;
}

export function useApproval({ minutes, sessionId, editing, onReview }: ApprovalOptions): Approval {
  const [step, setStep] = useState<Step>(null);
  const [errorCode, setErrorCode] = useState<string | null>(null);
  const [notice, setNotice] = useState<Approval["notice"]>(null);

  const begin = async () => {
    setNotice(null);
    setErrorCode(null);
    if (!editing.edit || (await editing.save())) setStep("asking");
  };
  const confirm = async () => {
    const client = getApiClient();
    setStep("approving");
    setErrorCode(null);
    try {
      onReview(await approveMinutes(client, sessionId, minutes.version, minutes.revision));
      setStep("done");
    } catch (error) {
      if (!(error instanceof ApiClientError) || error.status !== 409) {
        setErrorCode(changeErrorCode(error));
        return setStep("asking");
      }
      const change = await whoChangedIt(
        () => getMinutesReview(client, sessionId),
        ({ minutes: stored }) =>
          stored?.status === "approved" &&
          stored.version === minutes.version &&
          stored.revision === minutes.revision,
      );
      if (change.by !== "unknown") onReview(change.stored);
      if (change.by === "others") setNotice("reloaded");
      if (change.by === "unknown") setNotice({ reloadFailed: changeErrorCode(change.error) });
      setStep(change.by === "us" ? "done" : null);
    }
  };
  return {
    step,
    minutes,
    errorCode,
    notice,
    isBusy: step === "approving",
    begin: () => void begin(),
    confirm: () => void confirm(),
    close: () => setStep(null),
  };
}
