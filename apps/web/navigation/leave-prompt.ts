import { useSyncExternalStore } from "react";

export interface LeavePrompt {
  text: string;
  /** Without a choice the member is only told why the page stays. */
  hasChoice: boolean;
  answer(leave: boolean): void;
}

let open: LeavePrompt | null = null;
const listeners = new Set<() => void>();

function show(prompt: LeavePrompt | null): void {
  open = prompt;
  for (const listener of [...listeners]) listener();
}

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

/**
 * Asks in a dialog of the page. The browser's own would block the page, and a window whose page is blocked closes
 * without a question as soon as its close button is pressed once more.
 */
export function askToLeave(text: string, hasChoice: boolean): Promise<boolean> {
  closeLeavePrompt();
  return new Promise((resolve) => {
    const prompt: LeavePrompt = {
      text,
      hasChoice,
      answer(leave) {
        if (open === prompt) show(null);
        resolve(leave);
      },
    };
    show(prompt);
  });
}

/** Whoever waits for an answer learns that the page stays. */
export const closeLeavePrompt = () => open?.answer(false);

export const useLeavePrompt = () => useSyncExternalStore(subscribe, () => open);
