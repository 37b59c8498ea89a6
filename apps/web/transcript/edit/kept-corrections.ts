import type { KeptDraft } from "../../kept-here/kept-draft";
import type { KeptPlace } from "../../kept-here/kept-place";
import { holdsTexts } from "../../kept-here/kept-texts";
import { eachIn, eachOf, orElse, recordOf, text } from "../../lib/complete";
import { completeKeptText } from "../../saving/complete-kept-text";
import type { KeptText } from "../../saving/create-saving";
import { getApiClient } from "../../service/registry";

/** Typed words that the service refused, because the sentence had changed or nothing can be changed any more */
export interface UnsavedWords {
  id: string;
  text: string;
}

/** What a member has typed into a meeting's transcript, and the service doesn't have */
export interface KeptCorrections {
  typed: Readonly<Record<string, KeptText<string>>>;
  unsaved: readonly UnsavedWords[];
}

/** Corrections that a lost session or a crash has interrupted; the editor goes on with them by itself. */
export const keptCorrections = (sessionId: string): KeptPlace<KeptCorrections> => ({
  kind: "transcript",
  sessionId,
  complete: recordOf<KeptCorrections>({
    typed: orElse(eachIn(completeKeptText(text)), {}),
    unsaved: orElse(eachOf(recordOf<UnsavedWords>({ id: text, text })), []),
  }),
});

export const hasKeptCorrections = (sessionId: string): Promise<boolean> =>
  holdsTexts(getApiClient(), keptCorrections(sessionId));

/** The corrections of one meeting in one draft, so that one look tells whether any are left. */
export function keepCorrections(draft: KeptDraft<KeptCorrections>) {
  let now: KeptCorrections = { typed: {}, unsaved: [] };
  let isRead = false;

  const put = (change: Partial<KeptCorrections>) => {
    now = { ...now, ...change };
    const isEmpty = now.unsaved.length === 0 && Object.keys(now.typed).length === 0;
    // What an earlier page has left isn't written over before it is read.
    if (isRead) draft.write(isEmpty ? null : now);
  };

  return {
    sentence: (id: string): KeptDraft<KeptText<string>> => ({
      read: async () => now.typed[id],
      write(text) {
        const { [id]: _, ...others } = now.typed;
        put({ typed: text ? { ...now.typed, [id]: text } : others });
      },
    }),
    keepUnsaved: (unsaved: readonly UnsavedWords[]) => put({ unsaved }),
    forget: () => put({ typed: {}, unsaved: [] }),
    /** What is there from before; what has been typed since stands over it. */
    async read(): Promise<KeptCorrections> {
      const left = (await draft.read()) ?? { typed: {}, unsaved: [] };
      isRead = true;
      put({ typed: { ...left.typed, ...now.typed }, unsaved: [...left.unsaved, ...now.unsaved] });
      return left;
    },
  };
}
