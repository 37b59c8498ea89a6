/** A strip over the words that end there: a mask would have all of them drawn twice for each new one. */
export const FADING_WORDS =
  "relative h-full min-h-0 before:pointer-events-none before:absolute before:inset-x-0 before:top-0 before:z-1 before:h-7 before:bg-linear-to-b before:from-[var(--behind-words,var(--color-canvas))] before:to-transparent";
