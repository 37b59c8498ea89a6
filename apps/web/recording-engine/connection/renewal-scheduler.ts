import type { PunctuationMonitor } from "../monitors/punctuation-monitor";
import type { RecognitionStallMonitor } from "../monitors/recognition-stall-monitor";
import type { TranslationScriptMonitor } from "../monitors/translation-script-monitor";

const SPACING_MS = [180_000, 180_000, 600_000, 1_800_000];
/** Connections are cut after five hours. */
const AGE_LIMIT_MS = 16_800_000;
const AGE_SPACING_MS = 180_000;

const CURABLE = ["stall", "punctuation", "translation", "untranslated"] as const;
type CurableReason = (typeof CURABLE)[number];
export type RenewalCause = CurableReason | "limit";

export interface ConnectionHealth {
  punctuation: Pick<PunctuationMonitor, "state" | "everPunctuated">;
  script: Pick<TranslationScriptMonitor, "state" | "everHealthy">;
  stall: Pick<RecognitionStallMonitor, "stalled" | "everProgressed" | "untranslated">;
}

/** Whether the connection shows the problem at this moment. */
export const hasProblem = (cause: RenewalCause, { punctuation, script, stall }: ConnectionHealth): boolean =>
  ({
    stall: stall.stalled,
    limit: true,
    punctuation: punctuation.state === "degraded",
    translation: script.state === "degraded",
    untranslated: stall.untranslated,
  })[cause];

const wasHealthy = (cause: CurableReason, { punctuation, script, stall }: ConnectionHealth): boolean =>
  ({
    stall: stall.everProgressed,
    punctuation: punctuation.everPunctuated,
    translation: script.everHealthy,
    untranslated: script.everHealthy,
  })[cause];

/** Decides when a connection is replaced. What a new connection doesn't cure is tried ever less often. */
export function createRenewalScheduler() {
  const attempts = new Map<RenewalCause, number>();
  const streaks = { stall: 0, punctuation: 0, translation: 0, untranslated: 0 };
  /** The reason of the last renewal, until its effect is known. */
  let watched: RenewalCause | null = null;

  const since = (cause: RenewalCause, now: number) => now - (attempts.get(cause) ?? Number.NEGATIVE_INFINITY);
  const spacing = (cause: CurableReason) => SPACING_MS[streaks[cause]] ?? (SPACING_MS.at(-1) as number);

  function judge(cause: CurableReason, health: ConnectionHealth): void {
    if (wasHealthy(cause, health)) streaks[cause] = 0;
    else if (watched !== cause || !hasProblem(cause, health)) return;
    else streaks[cause] += 1;
    if (watched === cause) watched = null;
  }

  return {
    opened(cause: RenewalCause | null): void {
      watched = cause;
    },
    attempted(cause: RenewalCause, now: number): void {
      attempts.set(cause, now);
    },
    due(now: number, ageMs: number, health: ConnectionHealth): RenewalCause | null {
      for (const cause of CURABLE) judge(cause, health);
      const isDue = (cause: CurableReason) =>
        hasProblem(cause, health) && since(cause, now) >= spacing(cause);
      if (isDue("stall")) return "stall";
      if (ageMs >= AGE_LIMIT_MS && since("limit", now) >= AGE_SPACING_MS) return "limit";
      return CURABLE.find(isDue) ?? null;
    },
  };
}
