import type { AskingClient } from "@rurove/api-client/create-client";
import type { KeptDraft } from "../../kept-here/kept-draft";
import { createStore } from "../../lib/store";
import type { Translator } from "../../messages";
import type { TranscriptEditLock } from "./classify-edit-error";
import { createChanges } from "./create-changes";
import { createCorrections } from "./create-corrections";
import { beginEditorState } from "./editor-state";
import type { TranscriptContent } from "./is-carried-out";
import type { KeptCorrections } from "./kept-corrections";
import { createStoredTranscript, type Undo } from "./stored-transcript";

export interface EditingOptions extends TranscriptContent {
  client: AskingClient;
  sessionId: string;
  meetingTitle: string;
  initialSelectedId: string | null;
  kept: KeptDraft<KeptCorrections>;
  onLock: (reason: TranscriptEditLock) => void;
  /** The editor is there to tell what has come of a change. */
  isWaitedFor: () => boolean;
  /** Sets the player to the first of these sentences that it can play. */
  play: (ids: readonly string[]) => void;
  t: Translator<"common.transcriptEdit">;
}

export type Editing = ReturnType<typeof createEditing>;

/** Corrects a transcript sentence by sentence, and carries whatever else changes it. */
export function createEditing(options: EditingOptions) {
  const { transcript, state, initialSelectedId, play, t } = options;
  const store = createStore(beginEditorState(transcript, state, initialSelectedId));
  const { getState, set } = store;
  const stored = createStoredTranscript({ ...options, onChange: () => corrections.show() });
  const corrections = createCorrections({ ...options, store, stored });
  const changes = createChanges(store, corrections);
  const { run } = changes;
  const { leave } = corrections;

  /** As it reads on the screen */
  const find = (id: string | null) => getState().segments.find((segment) => segment.id === id);
  const bring = (id: string) => set({ target: { key: id, keepsFocus: true } });
  const select = (id: string) => {
    set({ selectedId: id, picker: null });
    bring(id);
  };

  let resuming: Promise<void> | null = null;
  let isResumed = false;
  const resume = () => {
    resuming ??= corrections.resume().then((last) => {
      isResumed = true;
      if (last !== null) select(last);
    });
    return resuming;
  };
  const activate = (id: string) => {
    // Words that were left from before may belong to this sentence.
    if (!isResumed) return void resume().then(() => activate(id));
    if (getState().edited?.id === id || !leave()) return;
    const segment = find(id);
    if (!segment) return;
    set({ selectedId: id, picker: null });
    if (!segment.cut && !getState().lock && !changes.isRewriting(id)) corrections.open(id, segment.text_ja);
    play([id]);
  };
  const takeBack = async (undo: Undo) => {
    const skipped = await undo();
    if (skipped > 0) set({ snack: { message: t("undoSkipped", { count: skipped }), undo: null } });
  };

  return {
    store,
    find,
    change: stored.change,
    run,
    isBusy: changes.isBusy,
    leaveSentence: leave,
    settle: changes.settle,
    typing: corrections.typing,
    type: corrections.type,
    typed: corrections.typed,
    cancelSentence: corrections.cancel,
    dropUnsaved: corrections.dropUnsaved,
    saveAgain: corrections.saveAgain,
    discard: corrections.discard,
    play,
    /** Brings a sentence into view. */
    bring,

    /** As the service has it */
    content: stored.content,
    /** The owner's transcript, which may have been read anew meanwhile */
    follow(content: TranscriptContent) {
      stored.follow(content);
      corrections.show();
    },
    setPlaying: (playingId: string | null) => set({ playingId }),
    /** Goes on with what was interrupted: the last sentence opens, those before it are saved. */
    resume,
    /** Opens the sentence as it reads now, with the words that could not be saved. */
    takeAgain(id: string) {
      const left = getState().unsaved.find((words) => words.id === id);
      const segment = find(id);
      if (!left || !segment || segment.cut || getState().lock || !leave()) return;
      corrections.dropUnsaved(id);
      corrections.open(id, segment.text_ja, left.text);
      set({ notice: null });
      select(id);
    },
    /** Gives a sentence its recognised words back. */
    revert(id: string) {
      if (changes.isBusy()) return;
      corrections.cancel();
      void run(
        async () => {
          const expected_text = find(id)?.text_ja ?? "";
          await stored.change({ kind: "revert", segment_id: id, expected_text });
          set({ savedId: null });
        },
        { savesFirst: true, holds: [id], rewrites: true },
      );
    },
    /** Plays a sentence and opens it for correction. */
    activate,
    /** Takes back what was done last. */
    undoSnack() {
      const undo = getState().snack?.undo;
      if (!undo || !leave()) return;
      void run(async () => {
        set({ snack: null, focus: ["cut"] });
        await takeBack(undo);
      });
    },
    takeBack,
    endSnack: (hadFocus: boolean) => set({ snack: null, ...(hadFocus && { focus: ["cut"] }) }),
  };
}
