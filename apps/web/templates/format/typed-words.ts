import { parseOutlineLine } from "./template-outline";

/** A line stays one line, and no words turn the whole text into one of another form. */
export const typedLine = (text: string): string =>
  text.replace(/\r\n?|\n/g, " ").replace(/<(?=!--\s*meeting-template:)/g, "＜");

const RESERVED_IN_NAMES: Readonly<Record<string, string>> = { "<": "＜", ">": "＞", "|": "｜" };

/** A name in a layout becomes a heading or a cell. */
export const typedLayoutName = (text: string): string =>
  text.replace(/\r\n?|\n/g, " ").replace(/[<>|]/g, (mark) => RESERVED_IN_NAMES[mark] ?? mark);

/** What stands beside or between the brackets of an instruction has none of its own. */
export const typedInstruction = (text: string): string => typedLine(text).replace(/[〈〉]/g, " ");

/** Blanks before a name would belong to its list mark when the text is read again. */
export const typedLabel = (text: string): string => typedInstruction(text).trimStart();

/**
 * What begins a section or tells the AI to write is changed at once, before the eyes of whoever types it: else it would
 * be something else when the template is opened again.
 */
export function typedLiteral(text: string): string {
  const line = typedLine(text).replace(/^##(?!#)/, "＃＃");
  const { kind } = parseOutlineLine(line);
  return kind === "ai" || kind === "pair" ? line.replace(/[〈〉]/g, " ") : line;
}
