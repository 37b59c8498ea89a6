import { approveMinutes, getMinutesReview } from "@rurove/api-client/resources/minutes";
import { createContext, type ReactNode, useState } from "react";
import { useRequiredContext } from "../../lib/use-required-context";
import { carryOut } from "../../saving/carry-out";
import { changeErrorCode, refusalOf } from "../../service/refusal";
import { getApiClient } from "../../service/registry";
import { useEditing } from "../editing/editing-provider";
import { isSameContent } from "../editing/minutes-edit";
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

  /** What the question is about. The page may have read something newer while it stands open. */
  const [asked, setAsked] = useState(minutes);

  const begin = async () => {
    setNotice(null);
    setErrorCode(null);
    // The fields close with it: nothing can be typed that would be missing from what is approved.
    const saved = editing.edit ? (await editing.save({ closes: true }))?.minutes : minutes;
    if (!saved) return;
    setAsked(saved);
    setStep("asking");
  };
  const confirm = async () => {
    const client = getApiClient();
    const { id } = review.session;
    const { version, revision } = asked;
    setStep("approving");
    setErrorCode(null);
    try {
      const outcome = await carryOut({
        send: () => approveMinutes(client, id, version, revision),
        read: () => getMinutesReview(client, id),
        isDone: ({ minutes: stored }) =>
          stored?.status === "approved" && stored.version === version && isSameContent(stored, asked),
      });
      onReview(outcome.kind === "answered" ? outcome.answer : outcome.stored);
      if (outcome.kind === "outdated") setNotice("reloaded");
      setStep(outcome.kind === "outdated" ? null : "done");
    } catch (error) {
      const isOutdated = refusalOf(error).kind === "conflict";
      if (isOutdated) setNotice({ reloadFailed: changeErrorCode(error) });
      else setErrorCode(changeErrorCode(error));
      setStep(isOutdated ? null : "asking");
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
