import type { ApiClient } from "@rurove/api-client/create-client";
import type { KeptDraft } from "../../kept-here/kept-draft";
import { createStore } from "../../lib/store";
import type { Translator } from "../../messages";
import type { TranscriptEditLock } from "./classify-edit-error";
import { createChanges } from "./create-changes";
import { createSentence, type SentenceDraft } from "./create-sentence";
import { beginEditorState } from "./editor-state";
import { createStoredTranscript, type TranscriptContent } from "./stored-transcript";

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

export type Editing = ReturnType<typeof createEditing>;

/** Corrects a transcript sentence by sentence, and carries whatever else changes it. */
export function createEditing(options: EditingOptions) {
  const { transcript, state, initialSelectedId, kept, play, t } = options;
  const store = createStore(beginEditorState(transcript, state, initialSelectedId));
  const { getState, set } = store;
  const stored = createStoredTranscript({ ...options, store });
  const sentence = createSentence({ ...options, store, stored });
  const changes = createChanges({ store, stored, sentence });
  const { find, send, apply, undo } = stored;
  const { run, leaveSentence } = changes;

  return {
    store,
    find,
    send,
    apply,
    undo,
    run,
    isBusy: changes.isBusy,
    leaveSentence,
    settle: changes.settle,
    type: sentence.type,
    typed: sentence.typed,
    isDraftBlank: sentence.isBlank,
    saveSentence: sentence.save,
    closeSentence: sentence.close,
    dropUnsaved: sentence.dropUnsaved,
    play,

    /** The owner's transcript, which may have been read anew meanwhile */
    follow({ transcript: segments, state: speakers }: TranscriptContent) {
      const now = getState();
      if (now.segments !== segments || now.speakers !== speakers) set({ segments, speakers });
    },
    setPlaying: (playingId: string | null) => set({ playingId }),
    /** Goes on with the sentence that a lost session or a crash has interrupted. */
    async resume() {
      const left = await kept.read();
      const segment = left && find(left.id);
      // Whoever was faster than the storage goes on with what is on the screen.
      if (!segment || segment.cut || getState().edited || getState().lock) return;
      if (segment.text_ja === left.text.trim()) return kept.write(null);
      const { id, base, text } = left;
      sentence.open(id, base, text);
      set({ selectedId: id, target: { key: id, keepsFocus: true } });
    },
    /** Opens the sentence as it reads now, with the words that could not be saved. */
    async takeAgain(id: string) {
      if (!(await leaveSentence())) return;
      const segment = find(id);
      const left = getState().unsaved.find((correction) => correction.id === id);
      if (!segment || segment.cut || !left || getState().lock) return;
      sentence.dropUnsaved(id);
      sentence.open(id, segment.text_ja, left.text);
      set({ notice: null, selectedId: id, picker: null, target: { key: id, keepsFocus: true } });
    },
    cancelSentence() {
      if (!sentence.isSaving()) sentence.close(true);
    },
    revert(id: string) {
      const segment = find(id);
      if (!segment || sentence.isSaving()) return;
      const isEdited = () => getState().edited?.id === id;
      void run(
        async () => {
          await apply(await send({ kind: "revert", segment_id: id, expected_text: segment.text_ja }));
          set({ savedId: null });
          if (isEdited()) sentence.close(true);
        },
        { holds: [id], isInSentence: isEdited() },
      );
    },
    /** Plays a sentence and opens it for correction. */
    async activate(id: string) {
      if (getState().edited?.id === id || !(await leaveSentence())) return;
      const segment = find(id);
      if (!segment) return;
      set({ selectedId: id, picker: null });
      if (!segment.cut && !getState().lock) sentence.open(id, segment.text_ja);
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
  };
}
