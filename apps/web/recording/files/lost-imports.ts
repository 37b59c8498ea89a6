import type { MeetingDraftChoices } from "../start-form/use-meeting-draft";
import type { ImportRefusal } from "./import-refusal";
import type { ImportSource } from "./use-import";

export interface LostImport {
  /** The place of the member whose file it is */
  member: string;
  file: File | null;
  /** Null: follows the folder */
  title: string | null;
  language: string | null;
  choices: MeetingDraftChoices;
  refusal: ImportRefusal | null;
}

const lost = new Map<ImportSource, LostImport>();

/**
 * Forms whose upload was lost on the way. They send their member to the list of meetings, to see whether the file has
 * arrived: whoever comes back finds everything as it was.
 */
export const lostImports = {
  keep: (source: ImportSource, form: LostImport) => void lost.set(source, form),
  forget: (source: ImportSource) => void lost.delete(source),
  recall(source: ImportSource, member: string): LostImport | null {
    // Somebody else sits here now: nothing stays behind for later either.
    if ([...lost.values()].some((form) => form.member !== member)) lost.clear();
    return lost.get(source) ?? null;
  },
};
