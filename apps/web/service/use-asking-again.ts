import { useEffect, useState } from "react";
import { useReturn } from "../lib/use-return";
import { loadAccountProfile, reloadAccountProfile } from "./account-profile";
import { answers } from "./answers";
import { changed } from "./changed";
import { onAnswer } from "./heard-answers";
import { mayPass, type Refusal, refusalOf } from "./refusal";
import { getApiClient } from "./registry";

/** Whatever gets no answer itself, while others do, is asked no more often. */
const LOOK_AGAIN_MS = 10_000;

/**
 * Much on a page is simply not there when the service couldn't be asked for it. So whatever failed for a reason that
 * passes is asked once more when the member comes back, or the network, or when the service answers anything at all again,
 * and when he has signed in again under a page that goes on: `epoch` is then another one.
 */
export function useAskingAgain(epoch: string): void {
  const [firstEpoch] = useState(epoch);
  useReturn(() => askAgain(isWorthIt));
  useEffect(() => {
    let askedAt = performance.now();
    return onAnswer(() => {
      if (performance.now() - askedAt < LOOK_AGAIN_MS) return;
      askedAt = performance.now();
      askAgain(({ kind }) => kind === "noAnswer");
    });
  }, []);
  useEffect(() => {
    if (epoch === firstEpoch) return;
    // He may have another role now.
    reloadAccountProfile(getApiClient()).catch(() => {});
    changed(loadAccountProfile);
    askAgain(isWorthIt);
  }, [epoch, firstEpoch]);
}

const isWorthIt = (refusal: Refusal): boolean => mayPass(refusal) || refusal.kind === "signedOut";

const askAgain = (isMeant: (refusal: Refusal) => boolean): void =>
  void answers.refetchQueries({
    type: "active",
    predicate: ({ state }) => state.status === "error" && isMeant(refusalOf(state.error)),
  });
