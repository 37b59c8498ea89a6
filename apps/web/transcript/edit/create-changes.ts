import type { WritableStore } from "../../lib/store";
import { classifyEditError } from "./classify-edit-error";
import type { Corrections } from "./create-corrections";
import { type EditorState, type FocusTarget, NO_IDS } from "./editor-state";

interface ChangeOptions {
  /** Waits for all typed words to be saved, and gives up when that fails. */
  savesFirst?: boolean;
  /** The sentences that will change */
  holds?: readonly string[];
  /** Their words will: nobody can correct them meanwhile. */
  rewrites?: boolean;
  /** Where the focus goes when somebody else has changed the transcript */
  refusedFocus?: readonly FocusTarget[];
}

/** One change at a time. Sentences can be corrected meanwhile. */
export function createChanges(store: WritableStore<EditorState>, corrections: Corrections) {
  const { getState, set } = store;
  let running: Promise<void> | null = null;
  let isRewriting = false;

  const refuse = (error: unknown, refusedFocus: readonly FocusTarget[]) => {
    const refusal = classifyEditError(error);
    if (refusal.kind === "blocked") corrections.lock(refusal.reason);
    else if (refusal.kind === "changed")
      set({ notice: "changed", ...(refusedFocus.length > 0 && { focus: refusedFocus }) });
    else set({ notice: refusal.kind === "incident" ? "incident" : "failed" });
  };

  return {
    /** Does nothing while another change is under way. */
    run(
      work: () => Promise<unknown>,
      { savesFirst, holds = [], rewrites = false, refusedFocus = [] }: ChangeOptions = {},
    ): Promise<void> {
      if (running) return Promise.resolve();
      const carryOut = async () => {
        isRewriting = rewrites;
        set({ isWorking: true, held: holds.length > 0 ? new Set(holds) : NO_IDS });
        try {
          if (savesFirst && !(await corrections.settle())) return;
          await work();
          set({ notice: null });
          corrections.saveAgain();
        } catch (error) {
          refuse(error, refusedFocus);
        } finally {
          running = null;
          isRewriting = false;
          set({ isWorking: false, held: NO_IDS });
        }
      };
      running = carryOut();
      return running;
    },
    isBusy: () => running !== null,
    isRewriting: (id: string) => isRewriting && getState().held.has(id),
    /** True as soon as nothing is left to save. */
    async settle(): Promise<boolean> {
      await running;
      return corrections.settle();
    },
  };
}
