import { isBlank } from "../lines";

/**
 * The speech service counts voices anew on every connection. So that two people never share a name, those of all but
 * the first connection carry its number: "r2_1".
 */
export const speakerInEpoch = (speaker: string, epoch: number): string =>
  epoch > 1 && !isBlank(speaker) ? `r${epoch}_${speaker}` : speaker;

/** Which count of voices a speaker belongs to. */
export const speakerEpoch = (speaker: string): number => Number(/^r(\d+)_/.exec(speaker)?.[1] ?? 1);
