import { getBotPolicy, type MeetingBotPolicy } from "@rurove/api-client/resources/meeting-bots";
import { useEffect, useState } from "react";
import { getApiClient } from "../../service/registry";

/** What the organisation allows the meeting bot; null while that isn't known. */
export function useBotPolicy(): MeetingBotPolicy | null {
  const [policy, setPolicy] = useState<MeetingBotPolicy | null>(null);
  useEffect(() => {
    let isMounted = true;
    getBotPolicy(getApiClient()).then(
      (answer) => isMounted && setPolicy(answer),
      () => {},
    );
    return () => {
      isMounted = false;
    };
  }, []);
  return policy;
}
