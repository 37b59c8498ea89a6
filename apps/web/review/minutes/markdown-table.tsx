import { ScrollRegion } from "../../ui";

/** "| a | b |"; a bar inside a cell is written "\|". */
const cellsOf = (row: string): string[] =>
  row
    .trim()
    .replace(/^\||(?<!\\)\|$/g, "")
    .split(/(?<!\\)\|/)
    .map((cell) =>
      cell
        .trim()
        .replaceAll("\\|", "|")
        .replace(/\*\*(.+?)\*\*/g, "$1"),
    );

export const isDashRow = (row: string): boolean => /^\s*\|?(?:\s*:?-+:?\s*\|?)+\s*$/.test(row);

/** Rows as they stand in the text, the first one the head. */
export function MarkdownTable({ rows }: { rows: readonly string[] }) {
  const [head = "", ...body] = rows.filter((row) => !isDashRow(row));
  return (
    <div className="my-2 overflow-hidden rounded-card border border-ink-200">
      <ScrollRegion label={cellsOf(head).join(" ")}>
        <table className="w-full text-left [&_td]:border-ink-200 [&_td]:border-t [&_td]:px-4 [&_td]:py-2.5 [&_td]:align-top [&_th]:px-4 [&_th]:py-2 [&_th]:font-normal [&_th]:text-[0.857em] [&_th]:text-ink-600">
          <thead>
            <tr>
              {cellsOf(head).map((cell, column) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: the text has no other order
                <th key={column} scope="col">
                  {cell}
                </th>
              ))}
            </tr>
          </thead>
          <tbody>
            {body.map((row, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: see above
              <tr key={index}>
                {cellsOf(row).map((cell, column) => (
                  // biome-ignore lint/suspicious/noArrayIndexKey: see above
                  <td key={column}>{cell}</td>
                ))}
              </tr>
            ))}
          </tbody>
        </table>
      </ScrollRegion>
    </div>
  );
}
