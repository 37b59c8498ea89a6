import { useState } from "react";

export { CONTEXT_MAX_CHARS, isContextTooLong } from "../../minutes/background/context-length";

/**
 * The background of a new meeting. It follows what its folder or an earlier meeting gives it until the member writes
 * something else. An earlier meeting's covers what was written, and gives it back when it goes.
 */
export function useContextDraft(inherited: string, initial?: string) {
  const [own, setOwn] = useState(initial ?? null);
  const [isCovered, setCovered] = useState(false);
  return {
    context: isCovered ? inherited : (own ?? inherited),
    setContext(text: string) {
      setOwn(text === inherited ? null : text);
      setCovered(false);
    },
    cover: setCovered,
  };
}
