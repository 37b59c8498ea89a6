import type { ProjectCandidate } from "@rurove/api-client/resources/projects";
import { searchKey } from "../../lib/search-key";

const MOST = 8;

/** The first few whose name or address has what was typed. */
export function findPeople(people: readonly ProjectCandidate[], typed: string): readonly ProjectCandidate[] {
  const wanted = searchKey(typed);
  if (wanted === "") return [];
  return people
    .filter(({ display_name, email }) =>
      [display_name, email].some((text) => searchKey(text).includes(wanted)),
    )
    .slice(0, MOST);
}
