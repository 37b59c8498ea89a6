import type { KeptDraft } from "../../kept-here/kept-draft";
import type { WritableStore } from "../../lib/store";
import { createSaving, type KeptText, type Saving } from "../../saving/create-saving";
import { classifyEditError, type TranscriptEditLock } from "./classify-edit-error";
import type { EditorState, UnsavedWords } from "./editor-state";
import { CLOSED_NAMING } from "./naming/naming-state";
import type { StoredTranscript } from "./stored-transcript";

/** What a member has typed into a meeting's transcript, and the service doesn't have */
export interface KeptCorrections {
  /** By sentence, the one that was typed last at the end */
  typed: Readonly<Record<string, KeptText<string>>>;
  unsaved: readonly UnsavedWords[];
}

interface CorrectionsOptions {
  store: WritableStore<EditorState>;
  stored: StoredTranscript;
  kept: KeptDraft<KeptCorrections>;
  onLock: (reason: TranscriptEditLock) => void;
}

export type Corrections = ReturnType<typeof createCorrections>;

/**
 * What is typed into sentences. One of them is open; those that were left are saved behind it, each by itself, and read
 * as they were typed.
 */
export function createCorrections({ store, stored, kept, onLock }: CorrectionsOptions) {
  const { getState, set } = store;
  const savings = new Map<string, Saving<string, string>>();
  const running = new Map<string, Promise<boolean>>();
  /** What stands in the open field. It isn't drawn from here, so that a key costs nothing. */
  let draft = "";

  const textOf = (id: string) => stored.find(id)?.text_ja ?? "";

  let typed: KeptCorrections["typed"] = {};
  let isResumed = false;
  const keep = () => {
    const { unsaved } = getState();
    // What an earlier page has left isn't written over before it is read.
    if (isResumed)
      kept.write(unsaved.length > 0 || Object.keys(typed).length > 0 ? { typed, unsaved } : null);
  };
  const keptSentence = (id: string): KeptDraft<KeptText<string>> => ({
    read: async () => typed[id],
    write(text) {
      // Given up while it was being saved
      if (text && !savings.has(id)) return;
      const { [id]: _, ...others } = typed;
      typed = text ? { ...typed, [id]: text } : others;
      keep();
    },
  });

  /** Draws the transcript with the words that are on their way. */
  const show = () => {
    const { edited, lock } = getState();
    const corrections = [...savings].flatMap(([id, saving]) => {
      const { text, hasChanges, problem } = saving.getState();
      return hasChanges && id !== edited?.id && !lock ? [{ id, text, hasFailed: problem !== null }] : [];
    });
    const texts = new Map(corrections.map(({ id, text }) => [id, text]));
    const { transcript, state } = stored.content();
    const segments = transcript.map((segment) => {
      const text = texts.get(segment.id);
      if (text === undefined) return segment;
      return {
        ...segment,
        text_ja: text,
        edited: true,
        original_text: segment.original_text ?? segment.text_ja,
      };
    });
    set({ corrections, segments: texts.size > 0 ? segments : transcript, speakers: state });
  };

  const forget = (id: string) => {
    savings.delete(id);
    keptSentence(id).write(null);
  };
  const setAside = (id: string) => {
    const { text, hasChanges } = savingOf(id).getState();
    const others = getState().unsaved.filter((words) => words.id !== id);
    if (hasChanges) set({ unsaved: [...others, { id, text }] });
    forget(id);
  };
  const dropUnsaved = (id: string) => {
    set({ unsaved: getState().unsaved.filter((words) => words.id !== id) });
    keep();
  };

  /** Nothing can be changed any more, neither a sentence nor anything else. */
  const lock = (reason: TranscriptEditLock) => {
    for (const id of [...savings.keys()]) setAside(id);
    set({
      lock: reason,
      edited: null,
      isEmptied: false,
      isCutting: false,
      pick: null,
      snack: null,
      notice: null,
      replaced: null,
      replaceNote: null,
      focus: ["close"],
      ...CLOSED_NAMING,
    });
    show();
    onLock(reason);
  };

  const savingOf = (id: string): Saving<string, string> => {
    const known = savings.get(id);
    if (known) return known;
    const saving = createSaving<string, string>(
      {
        read: () => stored.refresh().then(() => textOf(id)),
        async save(text, expected_text) {
          try {
            await stored.send({ kind: "edit", segment_id: id, expected_text, text });
          } catch (error) {
            const refusal = classifyEditError(error);
            if (refusal.kind === "blocked") lock(refusal.reason);
            throw error;
          }
          return textOf(id);
        },
        textOf: (text) => text,
        isSame: (one, other) => one === other,
        join: () => null,
        mayReplace: () => getState().lock === null,
      },
      textOf(id),
      keptSentence(id),
    );
    savings.set(id, saving);
    saving.subscribe(() => {
      if (getState().edited?.id !== id) show();
    });
    return saving;
  };

  const saveNow = async (id: string, saving: Saving<string, string>): Promise<boolean> => {
    const { hasChanges } = saving.getState();
    const isSaved = await saving.save();
    running.delete(id);
    // It was given up, or locked, while it was on its way.
    if (savings.get(id) !== saving) return false;
    const { problem } = saving.getState();
    if (problem?.kind === "conflict") {
      // Whoever was faster keeps the sentence; what was typed here stays in sight.
      if (getState().edited?.id !== id) setAside(id);
      set({ notice: "changed" });
    } else if (problem) {
      set({ notice: classifyEditError(problem.error).kind === "incident" ? "incident" : "failed" });
    } else if (isSaved) {
      if (getState().edited?.id !== id) savings.delete(id);
      if (!hasChanges) set({ savedId: null });
      else {
        set({ savedId: id, saves: getState().saves + 1, notice: null });
        // The service can be reached again.
        saveAgain();
      }
    }
    show();
    return isSaved;
  };
  const save = (id: string): Promise<boolean> => {
    const saving = savings.get(id);
    if (!saving) return Promise.resolve(true);
    const run = running.get(id) ?? saveNow(id, saving);
    running.set(id, run);
    return run;
  };

  const saveAgain = () => {
    for (const { id, hasFailed } of getState().corrections) if (hasFailed) void save(id);
  };

  const open = (id: string, base: string, text = base) => {
    draft = text;
    set({ edited: { id, base }, isEmptied: false });
    savingOf(id).type(() => text);
    show();
  };
  const close = (returnsFocus: boolean) => {
    const { edited } = getState();
    set({
      edited: null,
      isEmptied: false,
      ...(edited && returnsFocus && { focus: [`row:${edited.id}`, "close"] }),
    });
    show();
  };
  /** Leaves the open sentence, to be saved behind whatever comes next. False when it has to stay: it is empty. */
  const leave = (returnsFocus = false): boolean => {
    const { edited } = getState();
    if (!edited) return true;
    if (draft.trim() === "") {
      set({ isEmptied: true });
      return false;
    }
    close(returnsFocus);
    void save(edited.id);
    return true;
  };

  return {
    show,
    lock,
    open,
    leave,
    dropUnsaved,
    /** Tries again what failed. */
    saveAgain,
    /** A sentence stays on one line, whatever is pasted. */
    type(text: string) {
      draft = text.replace(/[\r\n]/g, "");
      const { edited } = getState();
      if (!edited) return;
      // An emptied sentence can't be saved, and blanks around it don't count.
      const words = draft === edited.base ? draft : draft.trim() || edited.base;
      savingOf(edited.id).type(() => words);
    },
    typed: () => draft,
    /** Closes the sentence as it was when it was opened. */
    cancel(returnsFocus = true) {
      const { edited } = getState();
      if (!edited) return;
      savingOf(edited.id).type(() => edited.base);
      close(returnsFocus);
      void save(edited.id);
    },
    /** True as soon as the service has everything that was typed, but for what it has refused. */
    async settle(): Promise<boolean> {
      if (!leave()) return false;
      const areSaved = await Promise.all([...savings.keys()].map(save));
      return !areSaved.includes(false);
    },
    discard() {
      savings.clear();
      typed = {};
      set({ unsaved: [] });
      keep();
    },
    /**
     * Goes on with what a lost session, a crash or another language has interrupted: saves it, but for the sentence that
     * was typed last. That is opened again, if none is.
     */
    async resume(): Promise<string | null> {
      const left = await kept.read();
      isResumed = true;
      const before = Object.keys(left?.typed ?? {}).filter((id) => !savings.has(id));
      typed = { ...left?.typed, ...typed };
      set({ unsaved: [...(left?.unsaved ?? []), ...getState().unsaved] });
      const interrupted: string[] = [];
      for (const id of before) {
        const segment = stored.find(id);
        if (segment && !segment.cut && (await savingOf(id).resume())) interrupted.push(id);
        else forget(id);
      }
      const { edited, lock: isLocked } = getState();
      const last = edited || isLocked ? undefined : interrupted.pop();
      if (last !== undefined) open(last, textOf(last), savingOf(last).getState().text);
      for (const id of interrupted) void save(id);
      return last ?? null;
    },
  };
}
