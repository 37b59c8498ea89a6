import { useEffect, useState } from "react";
import { text } from "../lib/complete";
import { getApiClient } from "../service/registry";
import { createKeptDraft } from "./kept-draft";
import type { KeptKind, KeptPlace } from "./kept-place";

/** A field's words and nothing else */
export const keptWords = (kind: KeptKind, sessionId: string | null): KeptPlace<string> => ({
  kind,
  sessionId,
  complete: text,
});

/**
 * What the member has typed and not used yet, about a meeting or about none. It is there again whatever became of the
 * page: another language, a crash, a lost session. Null: nothing of his own. The place is for `UnreadWords`.
 */
export function useKeptText(
  kind: KeptKind,
  sessionId: string | null = null,
): [text: string | null, write: (text: string | null) => void, place: KeptPlace<string>] {
  const [place] = useState(() => keptWords(kind, sessionId));
  const [draft] = useState(() => createKeptDraft(getApiClient(), place));
  const [typed, setTyped] = useState<string | null>(null);
  useEffect(() => {
    // Whoever was faster than the storage goes on with what is on the screen.
    void draft.read().then((kept) => setTyped((now) => now ?? kept ?? null));
  }, [draft]);
  return [
    typed,
    (next) => {
      setTyped(next);
      draft.write(next);
    },
    place,
  ];
}
