import type { MeetingList, MeetingListRow } from "@rurove/api-client/resources/sessions";
import { keepInterrupted } from "./interrupted-recordings";

/**
 * The answer, with every meeting that is still the same as the very record on screen: then only what has changed is
 * drawn again, and nothing at all when nothing has.
 */
export function mergeAnswer(shown: MeetingList | null, answer: MeetingList): MeetingList {
  if (!shown) return answer;
  const known = new Map(shown.sessions.map((row) => [row.id, row]));
  const sessions = answer.sessions.map((received) => {
    const before = known.get(received.id);
    const row = keepInterrupted(before, received);
    return before && isSameRow(before, row) ? before : row;
  });
  const isSame =
    sessions.length === shown.sessions.length &&
    sessions.every((row, index) => row === shown.sessions[index]) &&
    JSON.stringify([answer.filters, answer.pending]) === JSON.stringify([shown.filters, shown.pending]);
  return isSame ? shown : { ...answer, sessions };
}

const isSameRow = (a: MeetingListRow, b: MeetingListRow): boolean =>
  (Object.keys(b) as (keyof MeetingListRow)[]).every((field) => a[field] === b[field]);
