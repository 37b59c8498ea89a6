import { PASSWORD_MIN_LENGTH } from "@rurove/api-client/resources/auth";

/** Longer ones the service judges alone. */
const LONGEST_JUDGED = 128;

const RUNS = [
  "01234567890123456789",
  "abcdefghijklmnopqrstuvwxyzabcdefghijklmnopqrstuvwxyz",
  "qwertyuiopasdfghjklzxcvbnm",
  // Down the columns and diagonals of the keyboard
  "1qaz2wsx3edc4rfv5tgb6yhn7ujm8ik9ol0p",
  "zse4xdr5cft6vgy7bhu8nji9mko0",
];
const LINES = RUNS.flatMap((run) => [run, [...run].reverse().join("")]);
const SHORTEST_RUN = 3;

/**
 * What can be said about a new password before the service is asked. It judges as the service does, so what it can't
 * judge in the same way passes here.
 */
export function passwordProblem(password: string): "short" | "repeated" | "sequence" | null {
  const { length } = [...password];
  if (length < PASSWORD_MIN_LENGTH) return "short";
  if (length > LONGEST_JUDGED) return null;
  const letters = [...password.normalize("NFKC").toLowerCase()];
  // Letters such as ß have no single other case: the service may fold them in another way.
  if (letters.some((letter) => letter.toUpperCase().toLowerCase() !== letter)) return null;
  if (isRepeated(letters.join(""))) return "repeated";
  return isMadeOfRuns(letters) ? "sequence" : null;
}

const isRepeated = (text: string): boolean =>
  new Set(text).size <= 2 || `${text}${text}`.slice(1, -1).includes(text);

/** Whether it can be cut into runs of neighbours, from its first letter to its last. */
function isMadeOfRuns(letters: readonly string[]): boolean {
  const endsHere = new Set([0]);
  for (let start = 0; start < letters.length; start++) {
    if (!endsHere.has(start)) continue;
    for (let end = start + SHORTEST_RUN; end <= letters.length; end++) {
      const run = letters.slice(start, end).join("");
      if (!LINES.some((line) => line.includes(run))) break;
      endsHere.add(end);
    }
  }
  return endsHere.has(letters.length);
}
