import { createStore, useSelected } from "../../lib/store";
import { type LeaveReason, reasonToStay, subscribeAtStake } from "./at-stake";

export interface LeavePrompt {
  /** What the member reads: why, in the words of the reason, or that a change is being saved */
  words: LeaveReason | "saving";
  /** Without a choice the member is only told why the page stays. */
  hasChoice: boolean;
  answer(leave: boolean): void;
}

const store = createStore<{ open: LeavePrompt | null }>({ open: null });

/**
 * Asks in a dialog of the page. The browser's own would block the page, and a window whose page is blocked closes
 * without a question as soon as its close button is pressed once more.
 *
 * Unsaved work may be given up; a recording or a running save may not.
 */
export function askConsent(reason: LeaveReason, words: LeavePrompt["words"] = reason): Promise<boolean> {
  closeLeavePrompt();
  const hasChoice = reason === "unsaved";
  const answer = new Promise<boolean>((resolve) => {
    const prompt: LeavePrompt = {
      words,
      hasChoice,
      answer(leave) {
        if (store.getState().open === prompt) store.set({ open: null });
        resolve(leave);
      },
    };
    store.set({ open: prompt });
  });
  // A page may ask by itself about what no way out needs to know.
  if (!reasonToStay()) return answer;
  // Once it is saved, or its page has gone, nobody is asked any longer or told to wait.
  const endWaiting = subscribeAtStake(() => {
    if (!reasonToStay()) closeLeavePrompt();
  });
  return answer.finally(endWaiting);
}

/** Whoever waits for an answer learns that the page stays. */
export const closeLeavePrompt = () => store.getState().open?.answer(false);

export const useLeavePrompt = () => useSelected(store, ({ open }) => open);
