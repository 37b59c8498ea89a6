import type { RecognitionToken } from "./recognition-token";
import { tokenTime } from "./utterance-rules";

/** From when to when something was said, as far as its tokens agree. */
export interface UtteranceTiming {
  start: number | null;
  end: number | null;
  isInvalid: boolean;
}

export const noTiming = (): UtteranceTiming => ({ start: null, end: null, isInvalid: false });

/** `isSplit`: the token's times belong to several sentences, and nobody knows where one ends. */
export function extendTiming(timing: UtteranceTiming, token: RecognitionToken, isSplit: boolean): void {
  const time = isSplit ? null : tokenTime(token);
  if (!time || time.start < (timing.start ?? 0) || time.end < (timing.end ?? 0)) {
    timing.isInvalid = true;
    return;
  }
  timing.start ??= time.start;
  timing.end = time.end;
}

export const utteranceTimes = ({ start, end, isInvalid }: UtteranceTiming) =>
  isInvalid ? { tStartMs: null, tEndMs: null } : { tStartMs: start, tEndMs: end };
