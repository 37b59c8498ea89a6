import { diffArrays } from "diff";
import { type BodyLine, labelOf } from "../../document/minutes-body";
import { type Decide, joinValue } from "./differences";
import { isSameLine, isWrittenByService } from "./minutes-edit";

/** What became of the lines of a text: each of them, or null where it has gone, and what was written before it. */
interface Course {
  became: (BodyLine | null)[];
  added: BodyLine[][];
}

/** More changes than a person makes: another text. */
const MOST_CHANGES = 2000;

function followLines(from: readonly BodyLine[], to: readonly BodyLine[]): Course {
  const became: (BodyLine | null)[] = [];
  const added: BodyLine[][] = Array.from({ length: from.length + 1 }, () => []);
  const changes = diffArrays([...from], [...to], { comparator: isSameLine, maxEditLength: MOST_CHANGES }) ?? [
    { removed: true, added: false, value: [...from] },
    { removed: false, added: true, value: [...to] },
  ];
  let replaced = 0;
  let place = 0;
  for (const change of changes) {
    if (change.removed) {
      replaced = change.value.length;
      became.push(...change.value.map(() => null));
    } else if (change.added) {
      // Words that stand where others went are those, corrected.
      const corrected = change.value.slice(0, replaced);
      corrected.forEach((line, index) => {
        became[became.length - replaced + index] = line;
      });
      added[became.length]?.push(...change.value.slice(corrected.length));
      replaced = 0;
    } else {
      replaced = 0;
      became.push(...to.slice(place, place + change.value.length));
    }
    if (!change.removed) place += change.value.length;
  }
  return { became, added };
}

/** Joins two texts line by line. Everybody's new lines stay; `name` tells the differences of several texts apart. */
export function joinLines(
  from: readonly BodyLine[],
  mine: readonly BodyLine[],
  theirs: readonly BodyLine[],
  decide: Decide,
  place: { name: string; section: string | null } = { name: "line", section: null },
): BodyLine[] {
  const own = (lines: readonly BodyLine[]) => lines.filter((line) => !isWrittenByService(line));
  const begun = own(from);
  const here = followLines(begun, own(mine));
  const there = followLines(begun, theirs);
  // Lines keep the keys that they have on the screen.
  let lastKey = Math.max(0, ...mine.map(({ key }) => key));
  const fromThere = (line: BodyLine): BodyLine => ({ ...line, key: ++lastKey });
  const isSame = (one: BodyLine | null, other: BodyLine | null) =>
    one && other ? isSameLine(one, other) : one === other;

  let { section } = place;
  let heading: string | null = null;
  const joined: BodyLine[] = [];
  const add = (n: number) => {
    const typed = here.added[n] ?? [];
    const others = there.added[n]?.filter((line) => !typed.some((own) => isSameLine(own, line))) ?? [];
    joined.push(...typed, ...others.map(fromThere));
  };
  begun.forEach((line, n) => {
    add(n);
    if (line.kind === "section") [section, heading] = [line.text.trim(), null];
    if (line.kind === "heading") heading = line.text.trim();
    const [own = null, other = null] = [here.became[n], there.became[n]];
    const taken = joinValue([line, own, other], isSame, () =>
      decide({
        id: `${place.name} ${n}`,
        place: { kind: "text", section, heading: labelOf(line) || heading },
        from: line.text,
        mine: own && own.text.trim() !== "" ? own.text : null,
        theirs: other?.text ?? null,
      }),
    );
    if (taken) joined.push(taken === other ? fromThere(taken) : taken);
  });
  add(begun.length);
  return joined;
}
