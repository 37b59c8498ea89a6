import { UNSAFE_IN_FILE_NAMES } from "@rurove/desktop-contract/file-names";

const MAX_STEM_LENGTH = 80;
const UNSAFE_RUNS = new RegExp(`(?:${UNSAFE_IN_FILE_NAMES.source})+`, UNSAFE_IN_FILE_NAMES.flags);

/** A title as the name of a file, without its ending. */
export function fileStemOf(title: string): string {
  const allowed = title
    .normalize("NFC")
    .replace(/^[.\s]+|[.\s]+$/g, "")
    .replace(UNSAFE_RUNS, "_");
  const stem = Array.from(allowed).slice(0, MAX_STEM_LENGTH).join("");
  return stem.replace(/[.\s]+$/, "") || "_";
}
