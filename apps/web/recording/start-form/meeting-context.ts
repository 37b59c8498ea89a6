import { useState } from "react";

export const CONTEXT_MAX_CHARS = 1000;

/** As the service counts: a line break is one character, whatever system wrote it. */
export const contextLength = (text: string): number => text.replaceAll("\r\n", "\n").length;

export const isContextTooLong = (text: string): boolean => contextLength(text) > CONTEXT_MAX_CHARS;

/**
 * The background of a new meeting. It follows what its folder or an earlier meeting gives it until the member writes
 * something else.
 */
export function useContextDraft(inherited: string, initial?: string) {
  const [own, setOwn] = useState(initial ?? null);
  return {
    context: own ?? inherited,
    setContext: (text: string) => setOwn(text === inherited ? null : text),
    restore: () => setOwn(null),
  };
}
