import type { KeptDraft } from "../../kept-here/kept-draft";
import type { WritableStore } from "../../lib/store";
import { whoChangedIt } from "../../service/who-changed-it";
import { classifyEditError, type TranscriptEditLock } from "./classify-edit-error";
import type { EditorState } from "./editor-state";
import { CLOSED_NAMING } from "./naming/naming-state";
import type { StoredTranscript } from "./stored-transcript";

/** A sentence that is being corrected, and how it read when that began */
export interface SentenceDraft {
  id: string;
  base: string;
  text: string;
}

interface SentenceOptions {
  store: WritableStore<EditorState>;
  stored: StoredTranscript;
  kept: KeptDraft<SentenceDraft>;
  onLock: (reason: TranscriptEditLock) => void;
}

export type Sentence = ReturnType<typeof createSentence>;

/** The one sentence that is being corrected: what is typed into it, how that is saved, and what becomes of it if not. */
export function createSentence({ store, stored, kept, onLock }: SentenceOptions) {
  const { getState, set } = store;
  /** What is being typed. It isn't drawn from here, so that a key costs nothing. */
  let draft = "";
  let saving: Promise<boolean> | null = null;

  const close = (returnsFocus: boolean) => {
    const { edited } = getState();
    if (!edited) return;
    kept.write(null);
    set({ edited: null, editError: null, ...(returnsFocus && { focus: [`row:${edited.id}`, "close"] }) });
  };

  /** Whoever was faster keeps the sentence; what was typed here stays in sight. */
  const setAside = (edited: EditorState["edited"]) => {
    const { unsaved } = getState();
    const text = draft.trim();
    if (!edited || !text || text === edited.base) return;
    kept.write(null);
    set({ unsaved: [...unsaved.filter(({ id }) => id !== edited.id), { id: edited.id, text }] });
  };
  const dropUnsaved = (id: string) =>
    set({ unsaved: getState().unsaved.filter((correction) => correction.id !== id) });

  /** Nothing can be changed any more, neither this sentence nor anything else. */
  const lock = (reason: TranscriptEditLock) => {
    setAside(getState().edited);
    set({
      lock: reason,
      edited: null,
      editError: null,
      isCutting: false,
      pick: null,
      snack: null,
      notice: null,
      replaced: null,
      replaceNote: null,
      focus: ["close"],
      ...CLOSED_NAMING,
    });
    onLock(reason);
  };

  /** True when it turns out that nothing was refused. */
  const refuse = async (error: unknown): Promise<boolean> => {
    const refusal = classifyEditError(error);
    if (refusal.kind === "blocked") lock(refusal.reason);
    else if (refusal.kind === "changed") {
      const { edited } = getState();
      close(true);
      const isTyped = ({ id, text_ja }: { id: string; text_ja: string }) =>
        id === edited?.id && text_ja === draft.trim();
      const change = await whoChangedIt(stored.read, ({ transcript }) => transcript.some(isTyped));
      if (change.by !== "unknown") stored.take(change.stored);
      if (change.by === "us") return true;
      setAside(edited);
      set({
        notice: change.by === "others" ? "changed" : "failed",
        ...(edited && { focus: [`row:${edited.id}`, "close"] }),
      });
    } else if (refusal.kind === "blank") set({ editError: "empty" });
    else set({ editError: refusal.kind });
    return false;
  };

  /** True when there was nothing to save, too. */
  const save = ({ returnsFocus = false } = {}): Promise<boolean> => {
    const { edited } = getState();
    if (saving) return saving;
    if (!edited) return Promise.resolve(true);
    const text = draft.trim();
    if (!text) {
      set({ editError: "empty" });
      return Promise.resolve(false);
    }
    if (draft === edited.base || text === edited.base) {
      close(returnsFocus);
      set({ savedId: null });
      return Promise.resolve(true);
    }
    const send = async () => {
      set({ isSaving: true });
      try {
        const change = { segment_id: edited.id, expected_text: edited.base, text };
        await stored.apply(await stored.send({ kind: "edit", ...change }));
        close(returnsFocus);
      } catch (error) {
        if (!(await refuse(error))) return false;
      } finally {
        saving = null;
        set({ isSaving: false });
      }
      dropUnsaved(edited.id);
      set({ savedId: edited.id, saves: getState().saves + 1, notice: null });
      return true;
    };
    saving = send();
    return saving;
  };

  return {
    /** Begins to correct it, with other words than its own where some are left from before. */
    open(id: string, base: string, text = base) {
      draft = text;
      set({ edited: { id, base }, editError: null });
    },
    /** A sentence stays on one line, whatever is pasted. */
    type(text: string) {
      draft = text.replace(/[\r\n]/g, "");
      const { edited } = getState();
      if (edited) kept.write(draft === edited.base ? null : { ...edited, text: draft });
    },
    typed: () => draft,
    isBlank: () => getState().edited !== null && draft.trim() === "",
    isSaving: () => saving !== null,
    save,
    close,
    dropUnsaved,
    lock,
    refuse,
  };
}
