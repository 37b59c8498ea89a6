/** One stored sentence as the drafting reads it: cut ones are left out, speakers carry their present names. */
export interface SpokenLine {
  id: string;
  /** In the language of the minutes where it was translated, else as spoken. */
  text: string;
  /** Word for word, as stored. */
  quote: string;
  speaker: string;
  startMs: number | null;
  /** Line of an imported file, for transcripts without times. */
  fileLine: number | null;
}

const clockTime = (ms: number): string => {
  const seconds = Math.floor(ms / 1000);
  return [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60]
    .map((part) => String(part).padStart(2, "0"))
    .join(":");
};

/** "[00:18:02]", or "[L12]" where the transcript has no times. */
export const markerOf = ({ startMs, fileLine }: SpokenLine): string | null =>
  startMs !== null ? `[${clockTime(startMs)}]` : fileLine !== null ? `[L${fileLine}]` : null;

export const sentencesOf = (text: string): string[] =>
  text
    .split(/(?<=[。．？！])|(?<=[.?!])\s+/u)
    .map((sentence) => sentence.trim())
    .filter(Boolean);
