import type { ApiClient } from "@rurove/api-client/create-client";
import { getMinutesReview } from "@rurove/api-client/resources/minutes";
import {
  postTranscriptEdits,
  type TranscriptEditRequest,
  type TranscriptEditResult,
  type TranscriptSegment,
  type TranscriptState,
  undoTranscriptEdit,
} from "@rurove/api-client/resources/transcript";
import { createStore } from "../../lib/store";
import type { Translator } from "../../messages";
import type { KeptDraft } from "../../service/kept-draft";
import { CLOSED_NAMING } from "../speakers/naming-state";
import { classifyEditError, type TranscriptEditLock } from "./classify-edit-error";
import { CLOSED_SEARCH, type EditorState, type FocusTarget, NO_IDS } from "./editor-state";

export interface TranscriptContent {
  transcript: TranscriptSegment[];
  state: TranscriptState | null;
}

/** A sentence that is being corrected, and how it read when that began */
export interface SentenceDraft {
  id: string;
  base: string;
  text: string;
}

export interface EditingOptions extends TranscriptContent {
  client: ApiClient;
  sessionId: string;
  initialSelectedId: string | null;
  kept: KeptDraft<SentenceDraft>;
  /** Takes every new transcript: the owner keeps it. */
  onChange: (content: TranscriptContent) => void;
  onLock: (reason: TranscriptEditLock) => void;
  /** Sets the player to the first of these sentences that it can play. */
  play: (ids: readonly string[]) => void;
  t: Translator<"common.transcriptEdit">;
}

interface OperationOptions {
  /** Saves the sentence that is being corrected first, and gives up when that fails. */
  savesFirst?: boolean;
  /** Belongs to the sentence that is being corrected, which then says what went wrong */
  isInSentence?: boolean;
  /** The sentences that will change */
  holds?: readonly string[];
  /** Where the focus goes when the transcript had to be read anew */
  refusedFocus?: readonly FocusTarget[];
}

export type Editing = ReturnType<typeof createEditing>;

/**
 * Corrects a transcript, one change at a time: each is sent at once, and what the service answers becomes the transcript
 * that the next one starts from.
 */
export function createEditing({
  client,
  sessionId,
  transcript,
  state,
  initialSelectedId,
  kept,
  onChange,
  onLock,
  play,
  t,
}: EditingOptions) {
  const store = createStore<EditorState>({
    segments: transcript,
    speakers: state,
    edited: null,
    unsaved: [],
    editError: null,
    isSaving: false,
    savedId: null,
    saves: 0,
    selectedId: initialSelectedId,
    target: initialSelectedId === null ? null : { key: initialSelectedId, keepsFocus: true },
    playingId: null,
    isCutting: false,
    pick: null,
    search: CLOSED_SEARCH,
    replaced: null,
    replaceNote: null,
    snack: null,
    notice: null,
    lock: null,
    isWorking: false,
    held: NO_IDS,
    focus: [],
    ...CLOSED_NAMING,
  });
  const { getState, set } = store;
  /** What is being typed. It isn't drawn from here, so that a key costs nothing. */
  let draft = "";
  let saving: Promise<boolean> | null = null;
  let operation: Promise<void> | null = null;

  const find = (id: string | null) => getState().segments.find((segment) => segment.id === id);

  const take = (content: TranscriptContent) => {
    set({ segments: content.transcript, speakers: content.state });
    onChange(content);
  };
  const reload = async (): Promise<boolean> => {
    try {
      const review = await getMinutesReview(client, sessionId);
      take({ transcript: review.transcript, state: review.transcript_state ?? null });
      return true;
    } catch {
      return false;
    }
  };
  /** False when everything had to be read anew, and nobody knows what has changed. */
  const apply = async (result: TranscriptEditResult): Promise<boolean> => {
    if (result.segments.length === 0) {
      await reload();
      return false;
    }
    const changed = new Map(result.segments.map((segment) => [segment.id, segment]));
    const segments = getState().segments.map((segment) => changed.get(segment.id) ?? segment);
    take({ transcript: segments, state: result.state });
    return true;
  };

  const send = (request: TranscriptEditRequest) => postTranscriptEdits(client, sessionId, request);

  const closeSentence = (returnsFocus: boolean) => {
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
  const refuse = async (
    error: unknown,
    { isInSentence = false, refusedFocus = [] }: OperationOptions,
  ): Promise<boolean> => {
    const refusal = classifyEditError(error);
    if (refusal.kind === "blocked") lock(refusal.reason);
    else if (refusal.kind === "changed") {
      const { edited } = getState();
      if (isInSentence) closeSentence(true);
      const isNew = await reload();
      // The answer to an earlier try was lost: the change on the other screen is the member's own.
      if (isInSentence && edited && isNew && find(edited.id)?.text_ja === draft.trim()) return true;
      if (isInSentence) setAside(edited);
      const focus: readonly FocusTarget[] =
        isInSentence && edited ? [`row:${edited.id}`, "close"] : refusedFocus;
      set({ notice: isNew ? "changed" : "failed", ...(focus.length > 0 && { focus }) });
    } else {
      const reason = refusal.kind === "incident" ? "incident" : "failed";
      set(isInSentence ? { editError: refusal.kind === "blank" ? "empty" : reason } : { notice: reason });
    }
    return false;
  };

  /** True when there was nothing to save, too. */
  const saveSentence = ({ returnsFocus = false } = {}): Promise<boolean> => {
    const { edited } = getState();
    if (saving) return saving;
    if (!edited) return Promise.resolve(true);
    const text = draft.trim();
    if (!text) {
      set({ editError: "empty" });
      return Promise.resolve(false);
    }
    if (draft === edited.base || text === edited.base) {
      closeSentence(returnsFocus);
      set({ savedId: null });
      return Promise.resolve(true);
    }
    const save = async () => {
      set({ isSaving: true });
      try {
        await apply(await send({ kind: "edit", segment_id: edited.id, expected_text: edited.base, text }));
        closeSentence(returnsFocus);
      } catch (error) {
        if (!(await refuse(error, { isInSentence: true }))) return false;
      } finally {
        saving = null;
        set({ isSaving: false });
      }
      dropUnsaved(edited.id);
      set({ savedId: edited.id, saves: getState().saves + 1, notice: null });
      return true;
    };
    saving = save();
    return saving;
  };

  /** Does nothing while another change is under way. */
  const run = (work: () => Promise<unknown>, options: OperationOptions = {}): Promise<void> => {
    if (operation) return Promise.resolve();
    const carryOut = async () => {
      set({ isWorking: true, held: options.holds?.length ? new Set(options.holds) : NO_IDS });
      try {
        if (options.savesFirst && !(await saveSentence())) return;
        await work();
        set({ notice: null });
      } catch (error) {
        await refuse(error, options);
      } finally {
        operation = null;
        set({ isWorking: false, held: NO_IDS });
      }
    };
    operation = carryOut();
    return operation;
  };

  const undo = async (revision: string): Promise<number> => {
    const result = await undoTranscriptEdit(client, sessionId, revision);
    await apply(result);
    return result.skipped.length;
  };

  /** Saves what is being typed before something else is looked at; false when it has to stay as it is. */
  const leaveSentence = async (): Promise<boolean> => !operation && (await saveSentence()) && !operation;

  return {
    store,
    find,
    send,
    apply,
    run,
    undo,
    play,
    leaveSentence,
    closeSentence,
    isBusy: () => operation !== null,

    /** The owner's transcript, which may have been read anew meanwhile */
    follow({ transcript: segments, state: speakers }: TranscriptContent) {
      const now = getState();
      if (now.segments !== segments || now.speakers !== speakers) set({ segments, speakers });
    },
    setPlaying: (playingId: string | null) => set({ playingId }),
    /** A sentence stays on one line, whatever is pasted. */
    type(text: string) {
      draft = text.replace(/[\r\n]/g, "");
      const { edited } = getState();
      if (edited) kept.write(draft === edited.base ? null : { ...edited, text: draft });
    },
    typed: () => draft,
    /** Goes on with the sentence that a lost session or a crash has interrupted. */
    async resume() {
      const left = await kept.read();
      const segment = left && find(left.id);
      // Whoever was faster than the storage goes on with what is on the screen.
      if (!segment || segment.cut || getState().edited || getState().lock) return;
      if (segment.text_ja === left.text.trim()) return kept.write(null);
      const { id, base, text } = left;
      draft = text;
      set({ edited: { id, base }, editError: null, selectedId: id, target: { key: id, keepsFocus: true } });
    },
    dropUnsaved,
    /** Opens the sentence as it reads now, with the words that could not be saved. */
    async takeAgain(id: string) {
      if (!(await leaveSentence())) return;
      const segment = find(id);
      const left = getState().unsaved.find((correction) => correction.id === id);
      if (!segment || segment.cut || !left || getState().lock) return;
      draft = left.text;
      dropUnsaved(id);
      set({
        edited: { id, base: segment.text_ja },
        editError: null,
        notice: null,
        selectedId: id,
        picker: null,
        target: { key: id, keepsFocus: true },
      });
    },
    isDraftBlank: () => getState().edited !== null && draft.trim() === "",
    saveSentence,
    cancelSentence() {
      if (!saving) closeSentence(true);
    },
    revert(id: string) {
      const segment = find(id);
      if (!segment || saving) return;
      const isEdited = () => getState().edited?.id === id;
      void run(
        async () => {
          await apply(await send({ kind: "revert", segment_id: id, expected_text: segment.text_ja }));
          set({ savedId: null });
          if (isEdited()) closeSentence(true);
        },
        { holds: [id], isInSentence: isEdited() },
      );
    },
    /** Plays a sentence and opens it for correction. */
    async activate(id: string) {
      if (getState().edited?.id === id || !(await leaveSentence())) return;
      const segment = find(id);
      if (!segment) return;
      const isOpened = !segment.cut && !getState().lock;
      if (isOpened) draft = segment.text_ja;
      set({
        selectedId: id,
        picker: null,
        ...(isOpened && { edited: { id, base: segment.text_ja }, editError: null }),
      });
      play([id]);
    },
    /** Takes back what was done last. */
    undoSnack() {
      const revision = getState().snack?.revision;
      if (!revision) return;
      void run(
        async () => {
          set({ snack: null, focus: ["cut"] });
          const skipped = await undo(revision);
          if (skipped > 0) set({ snack: { message: t("undoSkipped", { count: skipped }), revision: null } });
        },
        { savesFirst: true },
      );
    },
    endSnack: (hadFocus: boolean) => set({ snack: null, ...(hadFocus && { focus: ["cut"] }) }),
    /** True as soon as nothing is left to save. */
    async settle(): Promise<boolean> {
      await operation;
      return saveSentence();
    },
  };
}
