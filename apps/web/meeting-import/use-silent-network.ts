import { getMyQuota } from "@rurove/api-client/resources/member";
import { useEffect, useState } from "react";
import { refusalOf } from "../service/refusal";
import { getApiClient } from "../service/registry";

const ASK_EVERY_MS = 10_000;
const PATIENCE_MS = 20_000;

/**
 * Whether nothing has come back from the service for a while. A file on its way tells that only when it is given up, many
 * minutes later, so something small is asked beside it.
 */
export function useSilentNetwork(isSending: boolean): boolean {
  const [isSilent, setSilent] = useState(false);
  useEffect(() => {
    if (!isSending) return;
    const client = getApiClient();
    let heardAt = performance.now();
    const hear = () => {
      heardAt = performance.now();
      setSilent(false);
    };
    const timer = setInterval(() => {
      setSilent(performance.now() - heardAt >= PATIENCE_MS);
      getMyQuota(client).then(hear, (error) => {
        if (refusalOf(error).status !== null) hear();
      });
    }, ASK_EVERY_MS);
    return () => clearInterval(timer);
  }, [isSending]);
  return isSending && isSilent;
}
