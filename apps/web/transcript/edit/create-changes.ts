import type { WritableStore } from "../../lib/store";
import { classifyEditError } from "./classify-edit-error";
import type { Sentence } from "./create-sentence";
import { type EditorState, type FocusTarget, NO_IDS } from "./editor-state";
import type { StoredTranscript } from "./stored-transcript";

interface ChangeOptions {
  /** Saves the sentence that is being corrected first, and gives up when that fails. */
  savesFirst?: boolean;
  /** Belongs to the sentence that is being corrected, which then says what went wrong */
  isInSentence?: boolean;
  /** The sentences that will change */
  holds?: readonly string[];
  /** Where the focus goes when the transcript had to be read anew */
  refusedFocus?: readonly FocusTarget[];
}

interface ChangesOptions {
  store: WritableStore<EditorState>;
  stored: StoredTranscript;
  sentence: Sentence;
}

/** One change of the transcript at a time; the sentence that is being corrected waits for its turn, or goes first. */
export function createChanges({ store, stored, sentence }: ChangesOptions) {
  const { set } = store;
  let running: Promise<void> | null = null;

  const refuse = async (error: unknown, { isInSentence, refusedFocus = [] }: ChangeOptions) => {
    if (isInSentence) return void (await sentence.refuse(error));
    const refusal = classifyEditError(error);
    if (refusal.kind === "blocked") sentence.lock(refusal.reason);
    else if (refusal.kind === "changed") {
      const isNew = await stored.reload();
      set({ notice: isNew ? "changed" : "failed", ...(refusedFocus.length > 0 && { focus: refusedFocus }) });
    } else set({ notice: refusal.kind === "incident" ? "incident" : "failed" });
  };

  return {
    /** Does nothing while another change is under way. */
    run(work: () => Promise<unknown>, options: ChangeOptions = {}): Promise<void> {
      if (running) return Promise.resolve();
      const carryOut = async () => {
        set({ isWorking: true, held: options.holds?.length ? new Set(options.holds) : NO_IDS });
        try {
          if (options.savesFirst && !(await sentence.save())) return;
          await work();
          set({ notice: null });
        } catch (error) {
          await refuse(error, options);
        } finally {
          running = null;
          set({ isWorking: false, held: NO_IDS });
        }
      };
      running = carryOut();
      return running;
    },
    isBusy: () => running !== null,
    /** Saves what is being typed before something else is looked at; false when it has to stay as it is. */
    leaveSentence: async (): Promise<boolean> => !running && (await sentence.save()) && !running,
    /** True as soon as nothing is left to save. */
    async settle(): Promise<boolean> {
      await running;
      return sentence.save();
    },
  };
}
