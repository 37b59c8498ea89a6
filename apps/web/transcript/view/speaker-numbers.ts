import { isBlank } from "../lines";

/** Voices in the order in which they were first heard; their places are their numbers. */
export function numberSpeakers(
  ...heard: readonly (Iterable<string> | undefined)[]
): ReadonlyMap<string, number> {
  const places = new Map<string, number>();
  for (const speakers of heard)
    for (const speaker of speakers ?? [])
      if (!isBlank(speaker) && !places.has(speaker)) places.set(speaker, places.size);
  return places;
}
