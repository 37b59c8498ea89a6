import { useState } from "react";

export { isContextTooLong } from "../../minutes/background/context-length";

export interface ContextDraft {
  /** Null: nothing of one's own */
  own: string | null;
  isCovered: boolean;
}

/**
 * The background of a new meeting. It follows what its folder or an earlier meeting gives it until the member writes
 * something else. An earlier meeting's covers what was written, and gives it back when it goes.
 */
export function useContextDraft(inherited: string, initial: ContextDraft) {
  const [draft, setDraft] = useState(initial);
  return {
    draft,
    setDraft,
    context: draft.isCovered ? inherited : (draft.own ?? inherited),
    setContext: (text: string) => setDraft({ own: text === inherited ? null : text, isCovered: false }),
    cover: (isCovered: boolean) => setDraft(({ own }) => ({ own, isCovered })),
  };
}
