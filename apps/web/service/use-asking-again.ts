import { useReturn } from "../lib/use-return";
import { answers } from "./answers";
import { mayPass, refusalOf } from "./refusal";

/**
 * Much on a page is simply not there when the service couldn't be asked for it. So whatever failed for a reason that
 * passes is asked once more when the member comes back, or the network.
 */
export const useAskingAgain = (): void =>
  useReturn(
    () =>
      void answers.refetchQueries({
        type: "active",
        predicate: ({ state }) => state.status === "error" && mayPass(refusalOf(state.error)),
      }),
  );
