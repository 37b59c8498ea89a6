import { expect, test } from "vitest";
import { copyOf, observedRow, type RowChange, repeatChange } from "./observed-row";

interface Talk {
  id: string;
  seen: { at: number };
  lines: { text: string; by?: { name: string } }[];
}

const observed = (row: Talk) => {
  const stored = { row: copyOf(row) };
  const changes: (RowChange | undefined)[] = [];
  const view = observedRow(row, (change) => {
    changes.push(change);
    // As it would come back from a file.
    if (change) repeatChange(stored.row, copyOf(change));
    else stored.row = copyOf(row);
  });
  return { view, stored, changes };
};

test.each<[string, (talk: Talk) => void]>([
  [
    "a field deep inside",
    ({ seen }) => {
      seen.at = 5;
    },
  ],
  ["a line more", ({ lines }) => lines.push({ text: "d", by: { name: "x" } })],
  ["a line less in the middle", ({ lines }) => lines.splice(1, 1)],
  ["another order", ({ lines }) => lines.sort((a, b) => b.text.localeCompare(a.text))],
  [
    "a line that was read before the list was replaced",
    (talk) => {
      const last = talk.lines[2];
      talk.lines = talk.lines.filter(({ text }) => text !== "a");
      if (last) last.text = "c, corrected";
    },
  ],
  [
    "a field that goes",
    ({ lines }) => {
      delete lines[0]?.by;
    },
  ],
  [
    "something that came from outside and is changed through the row",
    ({ lines }) => {
      const given = { text: "e", by: { name: "y" } };
      lines.push(given);
      given.text = "not through the row";
      Object.assign(lines.at(-1)?.by ?? {}, { name: "z" });
    },
  ],
])("what was told gives the same row again: %s", (_, change) => {
  const lines = [{ text: "a", by: { name: "x" } }, { text: "b" }, { text: "c" }];
  const { view, stored, changes } = observed({ id: "1", seen: { at: 1 }, lines });
  change(view);
  expect(changes.length).toBeGreaterThan(0);
  expect(stored.row).toEqual(copyOf(view));
});

test("reading and writing the same again tell nothing", () => {
  const { view, changes } = observed({ id: "1", seen: { at: 1 }, lines: [{ text: "a" }] });
  Object.assign(view, { seen: view.seen, lines: view.lines });
  view.seen.at = 1;
  expect([view.lines.map(({ text }) => text), changes]).toEqual([["a"], []]);
});
