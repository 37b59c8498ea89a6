import { refusalOf } from "../../service/refusal";
import type { EntryEdits } from "./entry-edits";

/** True once a chosen day is stored. One that can't be is given up: nobody must take it for the date that holds. */
export async function settleDay({ due }: EntryEdits, onFailed: (error: unknown) => void): Promise<boolean> {
  if (await due.save()) return true;
  const { problem } = due.getState();
  // Whoever has to sign in again finds his choice saved afterwards.
  if (problem?.kind !== "failed" || refusalOf(problem.error).kind === "signedOut") return false;
  due.discard();
  onFailed(problem.error);
  return false;
}
