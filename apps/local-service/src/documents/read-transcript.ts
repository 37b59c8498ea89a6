import mammoth from "mammoth";

export interface ReadLine {
  text: string;
  speaker: string | null;
  startMs: number | null;
  endMs: number | null;
  /** First and last line in the file, from 1. */
  lines: [number, number];
}

/** Whoever reads the message is told the line at fault. */
export class UnreadableTranscript extends Error {
  override name = "UnreadableTranscript";
  constructor(line?: number) {
    super(line === undefined ? "The file can't be read" : `The file can't be read: line ${line}`);
  }
}

const TIME = /^(?:(\d{1,3}):)?([0-5]\d):([0-5]\d)[.,](\d{3})$/;
const NAMED = /^([^:：\d<>"“「][^:：<>"“「]{0,39})[:：](?!\/\/)\s*(\S.*)$/su;
const VOICE = /^<v(?:\.[^\s>]*)? ([^>]+)>/;

const readTime = (text: string | undefined, line: number): number => {
  const [match, hours = "0", minutes, seconds, milliseconds] = TIME.exec(text ?? "") ?? [];
  if (!match) throw new UnreadableTranscript(line);
  return ((Number(hours) * 60 + Number(minutes)) * 60 + Number(seconds)) * 1000 + Number(milliseconds);
};

/** "Name: text", as most people write down who says what. */
const withSpeaker = (text: string) => {
  const [, speaker, rest] = NAMED.exec(text) ?? [];
  return speaker && rest
    ? { speaker: speaker.trim(), text: rest.trim() }
    : { speaker: null, text: text.trim() };
};

/** WebVTT and SubRip: blocks with a line of times, then the text. */
const readCues = (lines: string[]): ReadLine[] => {
  const found: ReadLine[] = [];
  for (let index = 0; index < lines.length; index += 1) {
    const line = lines[index] ?? "";
    if (!line.includes("-->")) continue;
    const [start, , end] = line.trim().split(/\s+/);
    const startMs = readTime(start, index + 1);
    const endMs = readTime(end, index + 1);
    if (endMs < startMs) throw new UnreadableTranscript(index + 1);

    const first = index + 1;
    while (lines[index + 1]?.trim()) index += 1;
    const raw = lines.slice(first, index + 1).join(" ");
    const voice = VOICE.exec(raw)?.[1]?.trim();
    const text = raw.replace(/<[^>]*>/g, "").trim();
    if (text) {
      const said = voice ? { speaker: voice, text } : withSpeaker(text);
      found.push({ ...said, startMs, endMs, lines: [first + 1, index + 1] });
    }
  }
  return found;
};

const readPlain = (lines: string[]): ReadLine[] =>
  lines.flatMap((line, index) => {
    const text = line.replace(/^\s*(?:#+|[-*])\s+/, "").trim();
    return text ? [{ ...withSpeaker(text), startMs: null, endMs: null, lines: [index + 1, index + 1] }] : [];
  });

const decode = (bytes: Uint8Array): string[] => {
  try {
    return new TextDecoder("utf-8", { fatal: true }).decode(bytes).split(/\r\n|\r|\n/);
  } catch {
    throw new UnreadableTranscript();
  }
};

const paragraphs = async (bytes: Uint8Array): Promise<string[]> => {
  try {
    const { value } = await mammoth.extractRawText({ buffer: Buffer.from(bytes) });
    return value.trimEnd().split("\n\n");
  } catch {
    throw new UnreadableTranscript();
  }
};

/** Sentences of a transcript that was made elsewhere; its kind is told by the ending of its name. */
export async function readTranscript(fileName: string, bytes: Uint8Array): Promise<ReadLine[]> {
  const ending = fileName.toLowerCase().split(".").at(-1) ?? "";
  if (!["vtt", "srt", "txt", "md", "markdown", "docx"].includes(ending)) throw new UnreadableTranscript();
  const lines = ending === "docx" ? await paragraphs(bytes) : decode(bytes);
  const found = ending === "vtt" || ending === "srt" ? readCues(lines) : readPlain(lines);
  if (found.length === 0) throw new UnreadableTranscript();
  return found;
}
