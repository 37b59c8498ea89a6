import { grammarOf } from "./grammar/grammar-of";
import type { SpokenLine } from "./spoken-line";

export interface Stretch {
  topic: string;
  lines: SpokenLine[];
}

const LONGEST_MS = 5 * 60_000;
const MOST_LINES = 8;

/** Long words tell more than short ones, up to a point; of equals, the one said first. */
const weightOf = (word: string, times: number) => times * Math.min(word.length, 4);

const topicOf = (lines: SpokenLine[], taken: Set<string>): string | null => {
  const text = lines.map((line) => line.text).join("\n");
  const counts = new Map<string, number>();
  for (const word of grammarOf(text).subjects(text)) counts.set(word, (counts.get(word) ?? 0) + 1);
  const isTaken = (word: string) =>
    [...taken].some((topic) => topic.toLowerCase().includes(word.toLowerCase()));
  const [best] = [...counts]
    .filter(([word]) => !isTaken(word))
    .sort(([a, timesA], [b, timesB]) => weightOf(b, timesB) - weightOf(a, timesA));
  return best ? best[0].charAt(0).toUpperCase() + best[0].slice(1) : null;
};

/** Cuts a meeting into a few minutes each, named after the word that is said most. */
export const stretchesOf = (lines: SpokenLine[]): Stretch[] => {
  const groups: SpokenLine[][] = [];
  for (const line of lines) {
    const group = groups.at(-1);
    const since = group?.[0]?.startMs;
    const far = line.startMs !== null && typeof since === "number" && line.startMs - since > LONGEST_MS;
    if (!group || far || group.length >= MOST_LINES) groups.push([line]);
    else group.push(line);
  }
  const taken = new Set<string>();
  return groups.map((group) => {
    const topic = topicOf(group, taken) ?? group[0]?.text ?? "";
    taken.add(topic);
    return { topic, lines: group };
  });
};
