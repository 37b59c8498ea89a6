import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import type { KeptDraft } from "../../kept-here/kept-draft";
import { createStore, type WritableStore } from "../../lib/store";
import { wordsNow } from "../../saving/change-texts";
import { createSaving, type EditedRecord, type Saving } from "../../saving/create-saving";
import { classifyEditError, type TranscriptEditLock } from "./classify-edit-error";
import type { EditorState } from "./editor-state";
import { type KeptCorrections, keepCorrections, type UnsavedWords } from "./kept-corrections";
import { CLOSED_NAMING } from "./naming/naming-state";
import type { StoredTranscript } from "./stored-transcript";

interface CorrectionsOptions {
  store: WritableStore<EditorState>;
  stored: StoredTranscript;
  meetingTitle: string;
  kept: KeptDraft<KeptCorrections>;
  isWaitedFor: () => boolean;
  onLock: (reason: TranscriptEditLock) => void;
}

export type Corrections = ReturnType<typeof createCorrections>;

/**
 * What is typed into sentences. One of them is open. Those that were left are saved behind it, each by itself, and read
 * as they were typed.
 */
export function createCorrections({
  store,
  stored,
  meetingTitle,
  isWaitedFor,
  onLock,
  ...options
}: CorrectionsOptions) {
  const { getState, set } = store;
  const kept = keepCorrections(options.kept);
  const savings = new Map<string, Saving<string, string>>();
  const running = new Map<string, Promise<boolean>>();
  /** What stands in the open field. It isn't drawn from here, so that a key costs nothing. */
  let draft = "";
  const typing = createStore({ hasTyped: false });

  const isOpen = (id: string) => getState().edited?.id === id;
  const textOf = (id: string) => stored.find(id)?.text_ja ?? "";
  const setUnsaved = (unsaved: readonly UnsavedWords[]) => {
    set({ unsaved });
    kept.keepUnsaved(unsaved);
  };
  const dropUnsaved = (id: string) => setUnsaved(getState().unsaved.filter((words) => words.id !== id));

  let shown = stored.content();
  /** Draws the transcript with the words that are on their way. */
  const show = () => {
    const corrections = [...savings].flatMap(([id, saving]) => {
      const { text, hasChanges, problem } = saving.getState();
      return hasChanges && !isOpen(id) ? [{ id, text, hasFailed: problem !== null }] : [];
    });
    const content = stored.content();
    // Three hours of talk aren't read again for every step of a save.
    if (content === shown && JSON.stringify(corrections) === JSON.stringify(getState().corrections)) return;
    shown = content;
    const { transcript, state } = content;
    set({ corrections, segments: withCorrections(transcript, corrections), speakers: state });
  };

  /** Gives up a sentence; what was typed into it stays in sight. */
  const setAside = (id: string) => {
    const saving = savings.get(id)?.getState();
    savings.delete(id);
    kept.sentence(id).write(null);
    if (!saving?.hasChanges) return;
    dropUnsaved(id);
    setUnsaved([...getState().unsaved, { id, text: saving.text }]);
  };

  /** Nothing can be changed any more, neither a sentence nor anything else. */
  const lock = (reason: TranscriptEditLock) => {
    for (const id of [...savings.keys()]) setAside(id);
    typing.set({ hasTyped: false });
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

  const sentence = (id: string): EditedRecord<string, string> => ({
    read: async () => {
      await stored.refresh();
      return textOf(id);
    },
    async save(text, expected_text, client) {
      try {
        await stored.send(client, { kind: "edit", segment_id: id, expected_text, text });
      } catch (error) {
        const refusal = classifyEditError(error);
        if (refusal.kind === "blocked") lock(refusal.reason);
        throw error;
      }
      return textOf(id);
    },
    texts: () => ({ failed: wordsNow("common.review")("leftUnsaved", { title: meetingTitle }) }),
    isWaitedFor,
    textOf: (text) => text,
    isSame: (one, other) => one === other,
    join: () => null,
    mayReplace: () => getState().lock === null,
  });
  const savingOf = (id: string): Saving<string, string> => {
    const known = savings.get(id);
    if (known) return known;
    const own = kept.sentence(id);
    const saving = createSaving<string, string>(sentence(id), textOf(id), {
      read: own.read,
      // It may be given up while it is being saved.
      write: (text) => savings.get(id) === saving && own.write(text),
    });
    savings.set(id, saving);
    saving.subscribe(() => {
      if (!isOpen(id)) show();
    });
    return saving;
  };

  const saveNow = async (id: string, saving: Saving<string, string>): Promise<boolean> => {
    const { hasChanges } = saving.getState();
    const isSaved = await saving.save();
    running.delete(id);
    if (savings.get(id) !== saving) return false;
    const { problem } = saving.getState();
    if (problem?.kind === "conflict") {
      // Whoever was faster keeps the sentence.
      if (!isOpen(id)) setAside(id);
      set({ notice: "changed" });
    } else if (problem) {
      set({ notice: classifyEditError(problem.error).kind === "incident" ? "incident" : "failed" });
    } else if (isSaved) {
      if (!isOpen(id)) savings.delete(id);
      set(hasChanges ? { savedId: id, saves: getState().saves + 1, notice: null } : { savedId: null });
      if (hasChanges) saveAgain();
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
  /** What has failed before may get through now. */
  const saveAgain = () => {
    for (const { id, hasFailed } of getState().corrections) if (hasFailed) void save(id);
  };

  const type = (id: string, text: string) => {
    const saving = savingOf(id);
    saving.type(() => text);
    const { hasChanges: hasTyped } = saving.getState();
    if (hasTyped !== typing.getState().hasTyped) typing.set({ hasTyped });
  };
  const open = (id: string, base: string, text = base) => {
    draft = text;
    set({ edited: { id, base }, isEmptied: false });
    type(id, text);
    show();
  };
  const close = (returnsFocus: boolean) => {
    const { edited } = getState();
    if (!edited) return;
    const focus = returnsFocus ? { focus: [`row:${edited.id}`, "close"] as const } : {};
    typing.set({ hasTyped: false });
    set({ edited: null, isEmptied: false, ...focus });
    show();
    void save(edited.id);
  };
  /** Leaves the open sentence, to be saved behind whatever comes next. False when it has to stay: it is empty. */
  const leave = (returnsFocus = false): boolean => {
    const isEmptied = getState().edited !== null && draft.trim() === "";
    if (isEmptied) set({ isEmptied });
    else close(returnsFocus);
    return !isEmptied;
  };

  return {
    /** Whether there are new words in the open field. Apart from the editor's state, which draws the whole transcript. */
    typing,
    show,
    lock,
    open,
    leave,
    dropUnsaved,
    saveAgain,
    /** A sentence stays on one line, whatever is pasted. */
    type(text: string) {
      draft = text.replace(/[\r\n]/g, "");
      const { edited } = getState();
      if (!edited) return;
      // An emptied sentence can't be saved, and blanks around it don't count.
      type(edited.id, draft === edited.base ? draft : draft.trim() || edited.base);
    },
    typed: () => draft,
    /** Closes the sentence as it was when it was opened. */
    cancel(returnsFocus = true) {
      const { edited } = getState();
      if (edited) type(edited.id, edited.base);
      close(returnsFocus);
    },
    /** True as soon as the service has everything that was typed, but for what it has refused. */
    async settle(): Promise<boolean> {
      if (!leave()) return false;
      const areSaved = await Promise.all([...savings.keys()].map(save));
      return !areSaved.includes(false);
    },
    discard() {
      savings.clear();
      kept.forget();
      typing.set({ hasTyped: false });
      set({ edited: null, unsaved: [] });
      show();
    },
    /**
     * Goes on with what a lost session, a crash or another page has interrupted: saves it, but for the sentence that was
     * typed last. That is opened again, if none is.
     */
    async resume(): Promise<string | null> {
      const left = await kept.read();
      if (left.unsaved.length > 0) set({ unsaved: [...left.unsaved, ...getState().unsaved] });
      const interrupted: string[] = [];
      for (const id of Object.keys(left.typed)) {
        if (savings.has(id)) continue;
        const isLeft = await savingOf(id).resume();
        // Words for a sentence that has been cut since can only be looked at.
        if (isLeft && stored.find(id)?.cut === false) interrupted.push(id);
        else setAside(id);
      }
      const last = getState().edited || getState().lock ? undefined : interrupted.pop();
      if (last !== undefined) open(last, textOf(last), savingOf(last).getState().text);
      for (const id of interrupted) void save(id);
      return last ?? null;
    },
  };
}

function withCorrections(
  transcript: readonly TranscriptSegment[],
  corrections: EditorState["corrections"],
): readonly TranscriptSegment[] {
  if (corrections.length === 0) return transcript;
  const texts = new Map(corrections.map(({ id, text }) => [id, text]));
  return transcript.map((segment) => {
    const text_ja = texts.get(segment.id);
    if (text_ja === undefined) return segment;
    return { ...segment, text_ja, edited: true, original_text: segment.original_text ?? segment.text_ja };
  });
}
