import type { AskingClient } from "@rurove/api-client/create-client";
import type { GlossaryDraft, GlossaryTerm } from "@rurove/api-client/resources/glossary";
import type { KeptDraft } from "../kept-here/kept-draft";
import { newRequestId } from "../lib/request-id";
import { createStore, type Store } from "../lib/store";
import { changeOf, deletionTexts } from "../saving/change-texts";
import { sendChange } from "../saving/send-change";
import { mayPass, refusalOf } from "../service/refusal";
import { addTerm, deleteTerm, type FolderId, readTerms, scopeOf, termsChangedTo } from "./glossary-place";
import { isSameTerm, rememberLanguage } from "./glossary-text";

/** Typed, and not known to be stored yet */
export interface WaitingTerm {
  key: string;
  term: GlossaryDraft;
  /** Why the service doesn't take it; without a code it is only a matter of time */
  refusedCode?: string;
}

/** The word is there already, with another meaning. */
export const DUPLICATE = "duplicate";

interface GlossaryState {
  terms: readonly GlossaryTerm[];
  waiting: readonly WaitingTerm[];
  /** The service can't be reached; the next try comes by itself */
  isStuck: boolean;
  /** The newest one that has arrived from the queue */
  added: GlossaryTerm | undefined;
  lastSavedId: string | undefined;
}

interface GlossaryOptions {
  client: AskingClient;
  folderId: FolderId;
  /** Outlives a closed editor and a crash */
  kept: KeptDraft<readonly WaitingTerm[]>;
  /** Until the next try when the service can't be reached */
  retryMs?: number;
}

export interface Glossary extends Store<GlossaryState> {
  /** Takes what has been read. */
  follow(terms: readonly GlossaryTerm[]): void;
  /** Goes on with what an earlier page has left behind; after that there is nothing more to it. */
  resume(): Promise<void>;
  /** Never waits for the service: the next term can be typed at once. */
  add(term: GlossaryDraft): void;
  /** Sends what waits, now. */
  retry(): void;
  /** Gives up a waiting term. */
  drop(key: string): void;
  /** Puts a saved term in the place of the one it was. */
  replace(id: string | undefined, term: GlossaryTerm): void;
  /** The term goes at once, and comes back when it can't be deleted. */
  remove(term: GlossaryTerm): Promise<void>;
  /** False when the same word was added meanwhile: that one stays as it is. */
  restore(term: GlossaryTerm): Promise<boolean>;
}

/** Knows the terms of one glossary, and brings every new one to the service exactly once. */
export function createGlossary({ client, folderId, kept, retryMs = 5000 }: GlossaryOptions): Glossary {
  const store = createStore<GlossaryState>({
    terms: [],
    waiting: [],
    isStuck: false,
    added: undefined,
    lastSavedId: undefined,
  });
  const { getState, set } = store;
  const scope = scopeOf(folderId);
  const findOwn = (terms: readonly GlossaryTerm[], word: string) =>
    terms.find((term) => term.scope === scope && term.term === word);

  const putTerms = (terms: readonly GlossaryTerm[]) => {
    set({ terms });
    termsChangedTo(folderId, terms);
  };
  let isTakingOver = false;
  const putWaiting = (waiting: readonly WaitingTerm[]) => {
    set({ waiting });
    // What an earlier page has left joins these first.
    if (!isTakingOver) kept.write(waiting.length > 0 ? waiting : null);
  };
  const replace = (id: string | undefined, term: GlossaryTerm) => {
    rememberLanguage(term);
    set({ lastSavedId: term.id });
    putTerms([...getState().terms.filter((other) => other.id !== id && other.id !== term.id), term]);
  };

  /**
   * The service refuses the same word twice, so a lost answer costs neither a term nor a second one. Undefined when the
   * word is there with another meaning.
   */
  const addOnce = async (term: GlossaryDraft): Promise<GlossaryTerm | undefined> => {
    let isOther = false;
    try {
      return await sendChange(
        {
          of: `glossary ${folderId}`,
          texts: changeOf(term.term),
          send: (whole) => addTerm(whole, folderId, term),
          async ifLost() {
            const newest = await readTerms(client, folderId);
            const found = findOwn(newest, term.term);
            isOther = found !== undefined && !isSameTerm(found, term);
            // Whoever reads that the word is there has to find it.
            if (isOther) putTerms(newest);
            return found && !isOther ? found : null;
          },
          onDone: (added) => replace(undefined, added),
        },
        (error) => store.isWatched() || (!isOther && isTriedAgain(error)),
      );
    } catch (error) {
      if (isOther && refusalOf(error).kind === "conflict") return undefined;
      throw error;
    }
  };

  let isSending = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const settle = (key: string, refusedCode?: string) =>
    putWaiting(
      getState().waiting.flatMap((waiting) => {
        if (waiting.key !== key) return waiting;
        return refusedCode ? { ...waiting, refusedCode } : [];
      }),
    );
  const send = async () => {
    clearTimeout(timer);
    if (isSending) return;
    isSending = true;
    for (;;) {
      const next = getState().waiting.find(({ refusedCode }) => refusedCode === undefined);
      if (!next) break;
      try {
        const added = await addOnce(next.term);
        set({ isStuck: false });
        settle(next.key, added ? undefined : DUPLICATE);
        if (added) set({ added });
      } catch (error) {
        const refusal = refusalOf(error);
        // It waits for the member to sign in again, and then for whoever opens the glossary.
        if (refusal.kind === "signedOut") break;
        if (isTriedAgain(error)) {
          set({ isStuck: true });
          timer = setTimeout(() => void send(), retryMs);
          break;
        }
        settle(next.key, refusal.code);
      }
    }
    isSending = false;
  };

  const takeOver = async () => {
    isTakingOver = true;
    const left = (await kept.read()) ?? [];
    isTakingOver = false;
    putWaiting([...left, ...getState().waiting]);
    if (left.length > 0) void send();
  };
  let takenOver: Promise<void> | undefined;

  return {
    getState,
    subscribe: store.subscribe,
    follow: (terms) => set({ terms }),
    resume() {
      takenOver ??= takeOver();
      return takenOver;
    },
    add(term) {
      putWaiting([...getState().waiting, { key: newRequestId(), term }]);
      void send();
    },
    retry() {
      putWaiting(getState().waiting.map(({ key, term }) => ({ key, term })));
      void send();
    },
    drop: (key) => putWaiting(getState().waiting.filter((waiting) => waiting.key !== key)),
    replace,
    async remove(term) {
      const isOther = ({ id }: GlossaryTerm) => id !== term.id;
      const takeAway = () => putTerms(getState().terms.filter(isOther));
      takeAway();
      try {
        await sendChange(
          {
            of: `glossary ${folderId}`,
            texts: deletionTexts(term.term),
            send: (whole) => deleteTerm(whole, folderId, term.id),
            ifLost: "again",
            // Tried again after it had come back
            onDone: () => putTerms(getState().terms.filter(isOther)),
          },
          store.isWatched,
        );
        // The list may have been read before the service had deleted it.
        takeAway();
      } catch (error) {
        putTerms([...getState().terms.filter(isOther), term]);
        throw error;
      }
    },
    async restore({ term, reading, translation, translation_language, description }) {
      const terms = await readTerms(client, folderId);
      if (findOwn(terms, term)) {
        putTerms(terms);
        return false;
      }
      return (await addOnce({ term, reading, translation, translation_language, description })) !== undefined;
    },
  };
}

/** Of a conflict, only the list could have told whether the word there is this one. */
function isTriedAgain(error: unknown): boolean {
  const refusal = refusalOf(error);
  return mayPass(refusal) || refusal.kind === "conflict";
}
