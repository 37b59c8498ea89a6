import { unescapeWords } from "@rurove/api-client/typed-words";

/** "| a | b |"; a bar inside a cell is written "\|", the end of a line "<br>". */
export const cellsOf = (line: string): string[] =>
  line
    .trim()
    .replace(/^\||(?<!\\)\|$/g, "")
    .split(/(?<!\\)\|/)
    .map((cell) => unescapeWords(cell.trim().replace(/(?<!\\)<br>/g, "\n")));
