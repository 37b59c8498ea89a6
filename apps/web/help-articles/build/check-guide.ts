import type { Structure, Walkthrough } from "./structure";

/**
 * What the moving picture beside each step shows, in the order of the steps: on which scene, how close, for how many
 * milliseconds, and what is pointed at. A step may go like one of another article, and differ by branch.
 */
export type Guide = Readonly<Record<string, string | Readonly<Record<string, string>> | { like: string }>>;

const TARGET = String.raw`(?:drawn:)?[\w/:+-]+`;
const BEAT = new RegExp(
  `^(?:${[
    String.raw`scene [\w/-]+`,
    String.raw`cam (?:full|\d+,\d+,\d+,\d+|${TARGET} \d+,\d+)`,
    String.raw`wait \d{3,4}`,
    `(?:point|click|check) ${TARGET}`,
    "clear",
    String.raw`reveal ${TARGET} \d`,
    String.raw`drawn (?:none|[\w-]+(?: \w+=(?:true|false))*)`,
  ].join("|")})$`,
);

const walkthroughsOf = ({ blocks }: Structure): Walkthrough[] =>
  blocks.flatMap((block) => {
    if (block.type === "walkthrough") return block;
    return block.type === "symptoms" ? block.symptoms.flatMap(({ walkthrough = [] }) => walkthrough) : [];
  });

/** The faults of an article's guide. */
export function checkGuide(structure: Structure, guide: Guide, guideOf: (slug: string) => Guide): string[] {
  const steps = walkthroughsOf(structure).flatMap(({ steps: all, branches = [] }) =>
    all.map(({ id }) => ({ id, branches: branches.map((branch) => branch.id).join() })),
  );
  const order = steps.map(({ id }) => id).join();
  if (Object.keys(guide).join() !== order) return [`has other steps than ${order}`];
  return steps.flatMap(({ id, branches }) => {
    const beats = guide[id] ?? "";
    if (typeof beats === "object" && "like" in beats) {
      const [slug = "", step = ""] = String(beats.like).split("/");
      return guideOf(slug)[step] ? [] : [`${id}: there is no ${beats.like}`];
    }
    if (typeof beats === "object" && Object.keys(beats).join() !== branches)
      return [`${id}: has other branches than ${branches}`];
    return (typeof beats === "object" ? Object.values(beats) : [beats])
      .flatMap((list) => list.split("; "))
      .filter((beat) => !BEAT.test(beat))
      .map((beat) => `${id}: nobody can show “${beat}”`);
  });
}
