import type { Guard } from "./record";

/**
 * What one of the three systems refuses in a file's name or reads as something else: control characters, marks that
 * turn the writing direction, half characters, separators, and the escapes of separators, dots and NUL.
 */
export const UNSAFE_IN_FILE_NAMES =
  // biome-ignore lint/suspicious/noControlCharactersInRegex: these are what it looks for
  /[\u0000-\u001f\u007f-\u009f<>:"/\\|?*\u202a-\u202e\u2066-\u2069]|\p{Surrogate}|%(?=00|2e|2f|5c|25)|\.(?=\.)/giu;

/** Windows takes these for its devices, with or without an ending. */
export const WINDOWS_DEVICE = /^(?:con|prn|aux|nul|(?:com|lpt)[1-9¹²³])(?:\.|$)/i;

/** In UTF-8. File systems take 255; this leaves room for what a program appends while it writes. */
export const FILE_NAME_MAX_BYTES = 240;

const graphemes = new Intl.Segmenter("ja", { granularity: "grapheme" });
const bytes = (text: string): number => new TextEncoder().encode(text).length;

/** As much of the text as leaves room for the rest of the name, cut between characters and never inside one. */
export const fittingStem = (text: string, rest: string, most = FILE_NAME_MAX_BYTES): string => {
  let room = most - bytes(rest);
  let kept = "";
  for (const { segment } of graphemes.segment(text)) {
    room -= bytes(segment);
    if (room < 0) break;
    kept += segment;
  }
  return kept;
};

/** A file that is sent has its name between quotes in a form's headers. */
export const SENT_FILE_NAME_MAX_LENGTH = 255;
// biome-ignore lint/suspicious/noControlCharactersInRegex: these are what it looks for
export const UNSENDABLE_IN_FILE_NAMES = /[\u0000-\u001f"\\]/g;

export const isSendableFileName: Guard<string> = (value): value is string =>
  typeof value === "string" &&
  value !== "" &&
  value.length <= SENT_FILE_NAME_MAX_LENGTH &&
  value.search(UNSENDABLE_IN_FILE_NAMES) < 0;
