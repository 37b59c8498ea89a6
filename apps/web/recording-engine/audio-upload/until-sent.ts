import { tryAgain } from "../../service/try-again";
import { retryDelay } from "../session/retry-delay";
import { isRetryable } from "./is-retryable";

const LONGEST_RETRY_MS = 30_000;
const RETRIES = 9;

/** Some minutes of trouble at the very end must not cost the whole recording. */
export const untilSent = <Answer>(send: () => Promise<Answer>): Promise<Answer> =>
  tryAgain(send, {
    waitsMs: Array.from({ length: RETRIES }, (_, failures) => retryDelay(failures, LONGEST_RETRY_MS)),
    mayPass: isRetryable,
  });
