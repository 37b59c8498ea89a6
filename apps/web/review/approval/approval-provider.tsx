import { approveMinutes, getMinutesReview, type MinutesReview } from "@rurove/api-client/resources/minutes";
import { createContext, type ReactNode, useState } from "react";
import { useIsHere } from "../../lib/use-is-here";
import { useRequiredContext } from "../../lib/use-required-context";
import { minutesChanged } from "../../minutes/minutes-changed";
import { wordsNow } from "../../saving/change-texts";
import { sendChange } from "../../saving/send-change";
import { changeErrorCode, refusalOf } from "../../service/refusal";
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
  const isHere = useIsHere();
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
    const { id, title } = review.session;
    const { version, revision } = asked;
    let newest: MinutesReview | null = null;
    setStep("approving");
    setErrorCode(null);
    try {
      await sendChange<MinutesReview>(
        {
          of: `minutes ${id}`,
          texts: () => ({ failed: wordsNow("common.review")("approveLeft", { title }) }),
          send: (client) => approveMinutes(client, id, version, revision),
          async ifLost(client) {
            const now = await getMinutesReview(client, id);
            const { minutes: stored } = now;
            const isDone =
              stored?.status === "approved" && stored.version === version && isSameContent(stored, asked);
            newest = now;
            return isDone ? now : null;
          },
          onDone(approved) {
            onReview(approved);
            minutesChanged();
          },
        },
        isHere,
      );
      setStep("done");
    } catch (error) {
      const isOutdated = refusalOf(error).kind === "conflict";
      if (newest) onReview(newest);
      if (!isOutdated) setErrorCode(changeErrorCode(error));
      else setNotice(newest ? "reloaded" : { reloadFailed: changeErrorCode(error) });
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
