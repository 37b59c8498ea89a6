import { refusalOf } from "../service/refusal";

/**
 * For changes that say how something is to be, such as a title: done twice they are the same. One without an answer is
 * sent once more before anybody is told that it failed.
 */
export const repeatUnanswered = <Answer>(send: () => Promise<Answer>): Promise<Answer> =>
  send().catch((error: unknown) => {
    if (refusalOf(error).kind !== "noAnswer") throw error;
    return send();
  });
