import { useEffect } from "react";
import { useReturn } from "../lib/use-return";
import { answers } from "./answers";
import { mayPass, refusalOf } from "./refusal";

/**
 * Much on a page is simply not there when the service couldn't be asked for it. So whatever failed for a reason that
 * passes is asked once more when the network comes back, or the member to the window.
 */
export function useAskingAgain(): void {
  useReturn(askAgain);
  useEffect(() => {
    window.addEventListener("online", askAgain);
    return () => window.removeEventListener("online", askAgain);
  }, []);
}

const askAgain = (): void =>
  void answers.refetchQueries({
    type: "active",
    predicate: ({ state }) => state.status === "error" && mayPass(refusalOf(state.error)),
  });
