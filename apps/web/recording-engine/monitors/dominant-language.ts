import type { LanguageDurations } from "../recognition/recognition-token";

/** The language that most of an utterance was spoken in. */
export function dominantLanguage(durations: LanguageDurations | undefined): string | undefined {
  let longest: [language: string, ms: number] | undefined;
  for (const [language, ms] of Object.entries(durations ?? {}))
    if (Number.isFinite(ms) && (!longest || ms > longest[1])) longest = [language, ms];
  return longest?.[0];
}
