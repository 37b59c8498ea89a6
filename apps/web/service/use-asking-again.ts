import { useEffect, useState } from "react";
import { useReturn } from "../lib/use-return";
import { loadAccountProfile, reloadAccountProfile } from "./account-profile";
import { answers } from "./answers";
import { changed } from "./changed";
import { mayPass, refusalOf } from "./refusal";
import { getApiClient } from "./registry";

/**
 * Much on a page is simply not there when the service couldn't be asked for it. So whatever failed for a reason that
 * passes is asked once more when the member comes back, or the network, and when he has signed in again under a page that
 * goes on: `epoch` is then another one.
 */
export function useAskingAgain(epoch: string): void {
  const [firstEpoch] = useState(epoch);
  useReturn(askAgain);
  useEffect(() => {
    if (epoch === firstEpoch) return;
    // He may have another role now.
    reloadAccountProfile(getApiClient()).catch(() => {});
    changed(loadAccountProfile);
    askAgain();
  }, [epoch, firstEpoch]);
}

const askAgain = (): void =>
  void answers.refetchQueries({
    type: "active",
    predicate({ state }) {
      if (state.status !== "error") return false;
      const refusal = refusalOf(state.error);
      return mayPass(refusal) || refusal.kind === "signedOut";
    },
  });
