import { expect, it } from "vitest";
import { keepUnchanged } from "./keep-unchanged";

const row = (id: string, name = id) => ({ id, name, tags: ["a"] });

it("keeps what is the same, also when it stands in another place", () => {
  const before = { total: 2, rows: [row("1"), row("2")] };
  expect(keepUnchanged(before, structuredClone(before))).toBe(before);

  const after = keepUnchanged(before, { total: 3, rows: [row("3"), row("1"), row("2", "new")] });
  expect(after).toEqual({ total: 3, rows: [row("3"), row("1"), row("2", "new")] });
  const { rows } = after as typeof before;
  expect([rows[1] === before.rows[0], rows[2]?.tags === before.rows[1]?.tags]).toEqual([true, true]);
});

it.each([
  ["a field that has gone", { a: 1, b: 2 }, { a: 1 }],
  ["a field without a value", { a: 1, b: 2 }, { a: 1, c: undefined }],
  ["a shorter list", [1, 2], [1]],
  ["another kind of thing", { a: [1] }, { a: { 0: 1 } }],
  ["nothing in place of something", { a: { b: 1 } }, { a: null }],
  ["what is no plain record", { a: new Date(0) }, { a: new Date(1) }],
])("takes over %s", (_, before, now) => {
  const kept = keepUnchanged(before, now);
  expect(kept).not.toBe(before);
  expect(kept).toStrictEqual(now);
});
