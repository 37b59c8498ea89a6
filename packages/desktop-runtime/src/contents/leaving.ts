/**
 * Who is about to leave a document. The browser asks one and the same question whatever the reason, so the answer
 * lies in what it reported just before.
 */
export type Leaver =
  | { readonly by: "page"; readonly url: string }
  /** A load or reload that the shell started. */
  | { readonly by: "shell" }
  /** Back, forward or a reload by one of the browser's own commands. */
  | { readonly by: "user" }
  /** Nothing takes the document's place: its window is being closed. */
  | { readonly by: "close" };

export interface LeaveNotes {
  /** The page asked for another document: by a link, a form or a script. */
  requested(url: string): void;
  /** A navigation has started, whoever wanted it. */
  started(): void;
  /** The page itself objects. */
  vetoed(): void;
  /** Nothing noted so far counts for the next question. */
  forget(): void;
  /** Answers the browser's question and forgets the notes. */
  conclude(shellIsLoading: boolean): { readonly leaver: Leaver; readonly vetoed: boolean };
}

export const createLeaveNotes = (): LeaveNotes => {
  let target: string | null = null;
  let navigating = false;
  let vetoed = false;

  const forget = () => {
    target = null;
    navigating = false;
    vetoed = false;
  };

  return {
    requested(url) {
      target = url;
    },
    started() {
      navigating = true;
    },
    vetoed() {
      vetoed = true;
    },
    forget,
    conclude(shellIsLoading) {
      const leaver: Leaver =
        target !== null
          ? { by: "page", url: target }
          : navigating
            ? { by: shellIsLoading ? "shell" : "user" }
            : { by: "close" };
      const answer = { leaver, vetoed };
      forget();
      return answer;
    },
  };
};
