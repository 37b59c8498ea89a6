import { ScrollRegion } from "../ui";
import { cellsOf } from "./markdown-cells";

const wordsOf = (row: string): string[] => cellsOf(row).map((cell) => cell.replace(/\*\*(.+?)\*\*/g, "$1"));

export const isDashRow = (row: string): boolean => /^\s*\|?(?:\s*:?-+:?\s*\|?)+\s*$/.test(row);

/** Rows as they stand in the text, the first one the head. */
export function MarkdownTable({ rows }: { rows: readonly string[] }) {
  const [head = "", ...body] = rows.filter((row) => !isDashRow(row));
  return (
    <div className="my-2 overflow-hidden rounded-card border border-ink-200">
      <ScrollRegion label={wordsOf(head).join(" ")}>
        <table className="w-full text-left [&_td]:border-ink-200 [&_td]:border-t [&_td]:px-4 [&_td]:py-2.5 [&_td]:align-top [&_th]:px-4 [&_th]:py-2 [&_th]:font-normal [&_th]:text-[0.857em] [&_th]:text-ink-600">
          <thead>
            <tr>
              {wordsOf(head).map((cell, column) => (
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
                {wordsOf(row).map((cell, column) => (
                  // biome-ignore lint/suspicious/noArrayIndexKey: see above
                  <td key={column} className="whitespace-pre-line">
                    {cell}
                  </td>
                ))}
              </tr>
            ))}
          </tbody>
        </table>
      </ScrollRegion>
    </div>
  );
}
