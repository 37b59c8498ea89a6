import { getNewSessionContext, type NewSessionContext } from "@rurove/api-client/resources/sessions";
import { useEffect, useState } from "react";
import { getApiClient } from "../../service/registry";

/** How new meetings can be started. A failure is tried again once before the member hears of it. */
export function useStartOptions() {
  const [options, setOptions] = useState<NewSessionContext | null>(null);
  const [hasFailed, setFailed] = useState(false);
  const [reloads, setReloads] = useState(0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each reload asks again
  useEffect(() => {
    let isCurrent = true;
    const client = getApiClient();
    setFailed(false);
    getNewSessionContext(client)
      .catch(() => getNewSessionContext(client))
      .then(
        (answer) => isCurrent && setOptions(answer),
        () => isCurrent && setFailed(true),
      );
    return () => {
      isCurrent = false;
    };
  }, [reloads]);

  return {
    options,
    hasFailed,
    /** Without an answer the bot is offered: the service has the last word. */
    allowsBot: options ? options.meeting_bot_reason !== "audience" : hasFailed || reloads > 0,
    reload: () => setReloads((count) => count + 1),
  };
}
