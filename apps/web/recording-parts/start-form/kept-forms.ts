import type { MeetingDraftChoices } from "./use-meeting-draft";

export interface KeptForm {
  /** The place of the member who wrote it */
  member: string;
  /** Null: follows the folder */
  title: string | null;
  choices: MeetingDraftChoices;
}

/**
 * Forms that their member had to leave before anything was settled: the answer was lost on the way, or the session had
 * run out. Whoever comes back finds everything as it was.
 */
export function createKeptForms<Name extends string, Form extends KeptForm>() {
  const forms = new Map<Name, Form>();
  return {
    keep: (name: Name, form: Form) => void forms.set(name, form),
    /** What is changed after the loss counts as well. */
    renew(name: Name, form: Form): void {
      if (forms.has(name)) forms.set(name, form);
    },
    forget: (name: Name) => void forms.delete(name),
    recall(name: Name, member: string): Form | null {
      // Somebody else sits here now: nothing stays behind for later either.
      if ([...forms.values()].some((form) => form.member !== member)) forms.clear();
      return forms.get(name) ?? null;
    },
  };
}
