import mammoth from "mammoth";
import { extractText, getDocumentProxy } from "unpdf";

export class UnreadableNotes extends Error {}

const decode = async (bytes: Uint8Array): Promise<string> =>
  new TextDecoder("utf-8", { fatal: true }).decode(bytes);

const withoutMarks = (html: string): string => html.replace(/<[^>]*>/g, " ").trim();

const READERS: Record<string, (bytes: Uint8Array) => Promise<string>> = {
  md: decode,
  txt: decode,
  // Headings of a Word file become Markdown headings, but its library escapes every full stop.
  docx: async (bytes) => {
    const html = (await mammoth.convertToHtml({ buffer: Buffer.from(bytes) })).value;
    return html
      .replace(
        /<tr>.*?<\/tr>/gs,
        (row) =>
          `\n${row
            .split(/<\/t[dh]>/)
            .map(withoutMarks)
            .join("\t")}\n`,
      )
      .replace(/<li>/g, "\n・")
      .replace(/<h[1-6][^>]*>/g, "\n## ")
      .replace(/<\/?(?:strong|em|a|sup|sub)\b[^>]*>/g, "")
      .replace(/<[^>]*>/g, "\n");
  },
  pdf: async (bytes) =>
    (await extractText(await getDocumentProxy(bytes, { verbosity: 0 }), { mergePages: false })).text.join(
      "\n",
    ),
};

export const isNotesFile = (fileName: string): boolean => endingOf(fileName) in READERS;

const endingOf = (fileName: string): string => fileName.toLowerCase().split(".").at(-1) ?? "";

/** The lines of somebody's own minutes, headings marked where the file tells them. */
export async function readNotes(fileName: string, bytes: Uint8Array): Promise<string[]> {
  try {
    const text = await READERS[endingOf(fileName)]?.(bytes);
    const lines = (text ?? "")
      .split(/\r\n|\r|\n/)
      .map((line) => line.trim())
      // What was copied out of a table
      .map((line) => (line.includes("\t") ? `|${line.replace(/\t+/g, "|")}|` : line))
      .filter(Boolean);
    if (lines.length > 0) return lines;
  } catch {
    // Told as unreadable below, whatever the format's library made of it.
  }
  throw new UnreadableNotes();
}
