import { useEffect, useState } from "react";
import { getApiClient } from "../service/registry";
import { createKeptDraft } from "./kept-draft";

/**
 * What the member has typed and not used yet, about a meeting or about none. It is there again whatever became of the
 * page: another language, a crash, a lost session. Null: nothing of his own.
 */
export function useKeptText(
  sessionId: string | null,
  subject: string,
): [text: string | null, write: (text: string | null) => void] {
  const [draft] = useState(() => createKeptDraft<string>(getApiClient(), sessionId, subject));
  const [text, setText] = useState<string | null>(null);
  useEffect(() => {
    // Whoever was faster than the storage goes on with what is on the screen.
    void draft.read().then((kept) => setText((typed) => typed ?? kept ?? null));
  }, [draft]);
  return [
    text,
    (next) => {
      setText(next);
      draft.write(next);
    },
  ];
}
