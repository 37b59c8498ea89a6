import type { KeptDraft } from "../kept-here/kept-draft";
import { createStore, type Store } from "../lib/store";
import { isEmptyTerm, type TermText, termTextOf } from "./glossary-text";

interface NewTermState {
  text: TermText;
  /** Why it can't be added */
  error: string | null;
}

export interface NewTerm extends Store<NewTermState> {
  /** Brings back what an earlier page has left. Only the first call does something. */
  resume(): Promise<void>;
  put(text: TermText): void;
  /** For the next one, which is mostly translated into the same language */
  clear(): void;
  refuse(error: string): void;
}

/** What stands in the form for the next term */
export function createNewTerm(kept: KeptDraft<TermText>): NewTerm {
  const { getState, subscribe, set } = createStore<NewTermState>({ text: termTextOf(null), error: null });
  const put = (text: TermText) => {
    set({ text, error: null });
    kept.write(isEmptyTerm(text) ? null : text);
  };
  const takeOver = async () => {
    const left = await kept.read();
    // Whoever was faster than the storage goes on with what is on the screen.
    if (left && isEmptyTerm(getState().text)) set({ text: left });
  };
  let takenOver: Promise<void> | undefined;
  return {
    getState,
    subscribe,
    resume() {
      takenOver ??= takeOver();
      return takenOver;
    },
    put,
    clear: () => put({ ...termTextOf(null), language: getState().text.language }),
    refuse: (error) => set({ error }),
  };
}
