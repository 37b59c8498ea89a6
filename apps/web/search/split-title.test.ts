import { expect, test } from "vitest";
import { splitTitle } from "./split-title";

const marked = ({ text, marks }: { text: string; marks: readonly [number, number][] }) =>
  marks.reduceRight(
    (to, [start, end]) => `${to.slice(0, start)}[${to.slice(start, end)}]${to.slice(end)}`,
    text,
  );

test.each([
  [
    "its title and more",
    "Launch plan",
    "Launch plan  for May",
    [
      [0, 6],
      [13, 16],
    ],
    "[Launch] plan",
    "[for] May",
  ],
  ["a mark over the end of the title", "Launch", "Launches now", [[0, 8]], "[Launch]", "[es] now"],
  ["nothing but its title", "Launch", "Launch", [[0, 6]], "[Launch]", null],
  ["something else", "Launch", "in May", [[3, 6]], "Launch", "in [May]"],
  ["nothing", "Launch", "", [], "Launch", null],
] as const)("an excerpt with %s", (_, title, text, marks, name, rest) => {
  const split = splitTitle({ title, excerpt: { text, marks: marks as never, field: "" } });
  expect(marked(split.name as never)).toBe(name);
  expect(split.rest && marked(split.rest as never)).toBe(rest);
});
