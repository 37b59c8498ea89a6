import type { MeetingBotPolicy } from "@rurove/api-client/resources/meeting-bots";
import { useEffect } from "react";
import { storedSwitch } from "../../lib/stored-choice";
import { useStoredState } from "../../lib/use-stored-state";
import type { StartOptions } from "../../recording-parts/start-menu/use-start-options";

export const botOffer = storedSwitch("drovemark:sessions:bot-offered:v1", true, { on: "true", off: "false" });

/**
 * Whether a bot can be sent to a meeting. Until the service has said so its button has the place that it had last time:
 * what stands beside it must not move when the answer comes.
 */
export function useBotOffer(
  policy: MeetingBotPolicy | null | undefined,
  { options, hasFailed, allowsBot }: StartOptions,
): { isOffered: boolean; isKnown: boolean } {
  const [wasOffered, remember] = useStoredState(botOffer);
  const isKnown = policy !== undefined && (options !== null || hasFailed);
  const isOffered = isKnown ? policy?.enabled === true && allowsBot : wasOffered;
  useEffect(() => {
    if (policy && isOffered !== wasOffered) remember(isOffered);
  }, [policy, isOffered, wasOffered, remember]);
  return { isOffered, isKnown };
}
