export const CONTEXT_MAX_CHARS = 1000;

/** As the service counts: a line break is one character, whatever system wrote it. */
export const contextLength = (text: string): number => text.replaceAll("\r\n", "\n").length;

export const isContextTooLong = (text: string): boolean => contextLength(text) > CONTEXT_MAX_CHARS;
