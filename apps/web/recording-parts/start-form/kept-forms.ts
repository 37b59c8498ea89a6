import { currentVisit } from "../../navigation/history/current-visit";
import type { MeetingDraftChoices } from "./use-meeting-draft";

export interface KeptForm {
  /** Null: follows the folder */
  title: string | null;
  choices: MeetingDraftChoices;
}

/**
 * What was written for a meeting that is not there yet. It belongs to the visit in which it was written, so it is there
 * again when the session had run out meanwhile; and where an answer was lost, to the file or link that it was written
 * for. Nothing of it gets into the next meeting, which begins with an empty form.
 */
export function createKeptForms<Form extends KeptForm>() {
  const forms = new Map<string, Form>();
  const ofVisit = (visit: string) => `visit ${visit}`;
  const ofSubject = (subject: string) => `subject ${subject}`;
  return {
    keep: (form: Form, visit = currentVisit()) => void forms.set(ofVisit(visit), form),
    /** Nobody knows whether it has arrived: `subject` names what was sent. */
    keepLost: (form: Form, subject: string) => void forms.set(ofSubject(subject), form),
    forget(subject: string, visit = currentVisit()): void {
      forms.delete(ofVisit(visit));
      forms.delete(ofSubject(subject));
    },
    recall: (): Form | null => forms.get(ofVisit(currentVisit())) ?? null,
    recallLost: (subject: string): Form | null => forms.get(ofSubject(subject)) ?? null,
  };
}
