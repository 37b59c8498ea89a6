import type { TranscriptSegment, TranscriptState } from "@rurove/api-client/resources/transcript";
import type { TranscriptEditLock } from "./classify-edit-error";
import type { UnsavedWords } from "./kept-corrections";
import { CLOSED_NAMING, type NamingState } from "./naming/naming-state";
import type { Undo } from "./stored-transcript";

/** The controls that can be given the focus; sentences and speaker buttons are named by their sentence. */
export type FocusTarget =
  | "close"
  | "cut"
  | "cut-cancel"
  | "cut-apply"
  | "repick"
  | "search"
  | "search-toggle"
  | "replacement"
  | "undo"
  | "undo-replace"
  | "walk-previous"
  | "walk-next"
  | "walk-end"
  | `row:${string}`
  | `speaker:${string}`
  | `sentence-speaker:${string}`;

export interface EditorState extends NamingState {
  /** They read as they were typed, also while that is being saved. */
  segments: readonly TranscriptSegment[];
  speakers: TranscriptState | null;

  /** The sentence that is being corrected, and how it read when that began */
  edited: { id: string; base: string } | null;
  /** It has no words left, and can't be saved like that. */
  isEmptied: boolean;
  /** Sentences that were left and are not saved yet */
  corrections: readonly { id: string; text: string; hasFailed: boolean }[];
  unsaved: readonly UnsavedWords[];
  /** Carries the mark that it was saved */
  savedId: string | null;
  /** How often something was saved, for those who hear it */
  saves: number;

  selectedId: string | null;
  /** Each new record brings its sentence to the middle. */
  target: { key: string; keepsFocus: true } | null;
  playingId: string | null;

  isCutting: boolean;
  /** The first and the last sentence that were picked; the same while there is only one */
  pick: { anchor: string; end: string } | null;

  search: {
    open: boolean;
    /** What stands in the field */
    typed: string;
    /** The same words in the width that the transcript has them in */
    query: string;
    replacement: string;
    replaceOn: boolean;
  };
  replaced: { ids: readonly string[]; word: string; undo: Undo | null } | null;
  replaceNote: string | null;

  /** What has just been done */
  snack: { message: string; undo: Undo | null } | null;
  notice: "changed" | "failed" | "incident" | null;
  /** From the first refusal on nothing can be changed until the editor is opened anew. */
  lock: TranscriptEditLock | null;

  isWorking: boolean;
  /** The sentences that are being changed */
  held: ReadonlySet<string>;
  /** The first of these that is there gets the focus. */
  focus: readonly FocusTarget[];
}

/** Something is on its way to the service. */
export const isSaving = ({ isWorking, corrections }: EditorState): boolean =>
  isWorking || corrections.some(({ hasFailed }) => !hasFailed);

export const NO_IDS: ReadonlySet<string> = new Set();
export const CLOSED_SEARCH = { open: false, typed: "", query: "", replacement: "", replaceOn: false };

/** Nothing is done yet; the sentence that was chosen in the page behind is in the middle. */
export const beginEditorState = (
  segments: readonly TranscriptSegment[],
  speakers: TranscriptState | null,
  selectedId: string | null,
): EditorState => ({
  segments,
  speakers,
  edited: null,
  isEmptied: false,
  corrections: [],
  unsaved: [],
  savedId: null,
  saves: 0,
  selectedId,
  target: selectedId === null ? null : { key: selectedId, keepsFocus: true },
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
