const FIRST_MS = 1000;

/** After so many failures in a row. Those who have lost the service together must not all come back together. */
export const retryDelay = (failures: number, longestMs: number): number =>
  Math.min(FIRST_MS * 2 ** failures, longestMs) * (0.5 + Math.random() / 2);
