import type { ApiFetch } from "@rurove/api-client/create-client";
import type { LocalApi } from "@rurove/desktop-contract/local-api";
import { isRecordingAtStake } from "../navigation/leaving/recording-at-stake";
import { createLocalApiFetch } from "./create-local-api-fetch";
import { SignInPendingError } from "./local-api-error";
import { refusalOf } from "./refusal";

/** The epoch of each session whose page went on in a later one of the same member */
const successors = new Map<string, string>();

export function continueSession(epoch: string, successor: string): void {
  if (epoch !== successor) successors.set(epoch, successor);
}

const newestEpoch = (epoch: string): string => {
  const successor = successors.get(epoch);
  return successor === undefined ? epoch : newestEpoch(successor);
};

/**
 * For a page that may outlive its session. While it records, a session that has run out is an outage like any other:
 * whoever sends keeps what it has and tries again, until the member has signed in.
 */
export function createLastingFetch(
  localApi: LocalApi,
  { apiBase, epoch }: { apiBase: string; epoch: string },
): ApiFetch {
  return async (url, request) => {
    const send = createLocalApiFetch(localApi, { apiBase, epoch: newestEpoch(epoch) });
    try {
      const answer = await send(url, request);
      if (answer.status !== 401 || !isRecordingAtStake()) return answer;
    } catch (error) {
      if (refusalOf(error).kind !== "signedOut" || !isRecordingAtStake()) throw error;
    }
    throw new SignInPendingError();
  };
}
