/** Small enough that one more row costs nothing, large enough that a long meeting has few */
export const ROWS_A_BLOCK = 16;

export interface Block<Row> {
  /** The key of its first row */
  key: string;
  rows: readonly Row[];
}

/**
 * Cuts rows into blocks, and where it can cuts them where they were cut before: what arrives above, below or in between
 * then changes one block and leaves all others as they are.
 */
export function cutIntoBlocks<Row>(
  rows: readonly Row[],
  keyOf: (row: Row) => string,
  before: readonly Block<Row>[] = [],
): readonly Block<Row>[] {
  const known = new Map(before.map((block) => [block.key, block]));
  const blocks: { key: string; rows: Row[] }[] = [];
  for (const row of rows) {
    const key = keyOf(row);
    const last = blocks.at(-1);
    if (!last || last.rows.length >= ROWS_A_BLOCK || known.has(key)) blocks.push({ key, rows: [row] });
    else last.rows.push(row);
  }
  return blocks.map((block) => {
    const old = known.get(block.key);
    return old && isSame(old.rows, block.rows) ? old : block;
  });
}

const isSame = <Row>(a: readonly Row[], b: readonly Row[]): boolean =>
  a.length === b.length && a.every((row, index) => row === b[index]);
