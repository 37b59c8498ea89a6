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

/** A file that is sent has its name between quotes in a form's headers. */
export const SENT_FILE_NAME_MAX_LENGTH = 255;
// biome-ignore lint/suspicious/noControlCharactersInRegex: these are what it looks for
export const UNSENDABLE_IN_FILE_NAMES = /[\u0000-\u001f"\\]/g;

export const isSendableFileName: Guard<string> = (value): value is string =>
  typeof value === "string" &&
  value !== "" &&
  value.length <= SENT_FILE_NAME_MAX_LENGTH &&
  value.search(UNSENDABLE_IN_FILE_NAMES) < 0;
