import { getNewSessionContext, type NewSessionContext } from "@rurove/api-client/resources/sessions";
import { askedAs } from "../../service/answers";
import { useAnswer } from "../../service/use-answer";

export interface StartOptions {
  /** Null while they aren't known */
  options: NewSessionContext | null;
  hasFailed: boolean;
  allowsBot: boolean;
  reload: () => void;
}

/** A failure is tried again once before the member hears of it. */
const askTwice = askedAs(getNewSessionContext, (client) =>
  getNewSessionContext(client).catch(() => getNewSessionContext(client)),
);

/** How new meetings can be started. */
export function useStartOptions(): StartOptions {
  const { data, isError, errorUpdateCount, refetch } = useAnswer(askTwice);
  return {
    options: data ?? null,
    hasFailed: isError,
    /** Without an answer the bot is offered: the service has the last word. */
    allowsBot: data ? data.meeting_bot_reason !== "audience" : errorUpdateCount > 0,
    reload: () => void refetch(),
  };
}
