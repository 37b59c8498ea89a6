import { tryAgain } from "../../service/try-again";
import { isPassing } from "./failures";

const WAITS_MS = [300, 500, 1000, 1500];

/** For somebody who has just pressed a button: a bad network is no reason to press it again. */
export const patiently = <Answer>(signal: AbortSignal, work: () => Promise<Answer>): Promise<Answer> =>
  tryAgain(work, { waitsMs: WAITS_MS, mayPass: isPassing, signal });
