import { expect, test } from "vitest";
import { cutIntoBlocks, ROWS_A_BLOCK } from "./blocks";

const rows = (from: number, count: number) =>
  Array.from({ length: count }, (_, index) => ({ key: String(from + index) }));
const cut = (list: ReturnType<typeof rows>, before?: ReturnType<typeof cutIntoBlocks<{ key: string }>>) =>
  cutIntoBlocks(list, ({ key }) => key, before);

const spoken = rows(0, ROWS_A_BLOCK * 3);
const said = cut(spoken);

test.each([
  ["at the end", [...spoken, ...rows(1000, 5)], said],
  ["above the first", [...rows(-5, 5), ...spoken], said],
  ["in the second block", spoken.toSpliced(ROWS_A_BLOCK + 3, 0, ...rows(1000, 1)), [said[0], said[2]]],
])("rows that arrive %s leave the other blocks as they are", (_, list, untouched) => {
  const blocks = cut(list, said);
  expect(blocks.flatMap((block) => block.rows)).toEqual(list);
  expect(untouched.every((block) => blocks.includes(block as (typeof blocks)[0]))).toBe(true);
});
