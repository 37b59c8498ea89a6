import { approveMinutes, getMinutesReview } from "@rurove/api-client/resources/minutes";
import { createContext, type ReactNode, useState } from "react";
import { useRequiredContext } from "../../lib/use-required-context";
import { changeErrorCode, refusalOf } from "../../service/refusal";
import { getApiClient } from "../../service/registry";
import { whoChangedIt } from "../../service/who-changed-it";
import { useEditing } from "../editing/editing-provider";
import { useReview } from "../use-review";

interface Approval {
  step: "asking" | "approving" | "done" | null;
  errorCode: string | null;
  /** Somebody else was faster: what is on the screen now has to be looked at first. */
  notice: "reloaded" | { reloadFailed: string } | null;
  isBusy: boolean;
  /** Saves what was typed, and asks. */
  begin(): void;
  confirm(): void;
  close(): void;
}

const ApprovalContext = createContext<Approval | null>(null);
/** The approval of the minutes on the page */
export const useApproval = () => useRequiredContext(ApprovalContext, "the review page");

export function ApprovalProvider({ children }: { children: ReactNode }) {
  const { review, minutes, onReview } = useReview();
  const editing = useEditing();
  const [step, setStep] = useState<Approval["step"]>(null);
  const [errorCode, setErrorCode] = useState<string | null>(null);
  const [notice, setNotice] = useState<Approval["notice"]>(null);

  const begin = async () => {
    setNotice(null);
    setErrorCode(null);
    if (!editing.edit || (await editing.save())) setStep("asking");
  };
  const confirm = async () => {
    const client = getApiClient();
    const { id } = review.session;
    const { version, revision } = minutes;
    setStep("approving");
    setErrorCode(null);
    try {
      onReview(await approveMinutes(client, id, version, revision));
      setStep("done");
    } catch (error) {
      if (refusalOf(error).kind !== "conflict") {
        setErrorCode(changeErrorCode(error));
        return setStep("asking");
      }
      const change = await whoChangedIt(
        () => getMinutesReview(client, id),
        ({ minutes: stored }) =>
          stored?.status === "approved" && stored.version === version && stored.revision === revision,
      );
      if (change.by !== "unknown") onReview(change.stored);
      if (change.by === "others") setNotice("reloaded");
      if (change.by === "unknown") setNotice({ reloadFailed: changeErrorCode(change.error) });
      setStep(change.by === "us" ? "done" : null);
    }
  };
  return (
    <ApprovalContext
      value={{
        step,
        errorCode,
        notice,
        isBusy: step === "approving",
        begin: () => void begin(),
        confirm: () => void confirm(),
        close: () => setStep(null),
      }}
    >
      {children}
    </ApprovalContext>
  );
}
