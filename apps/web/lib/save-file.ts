import { UNSAFE_IN_FILE_NAMES } from "@rurove/desktop-contract/file-names";

const MAX_STEM_LENGTH = 80;
const UNSAFE_RUNS = new RegExp(`(?:${UNSAFE_IN_FILE_NAMES.source})+`, UNSAFE_IN_FILE_NAMES.flags);
/** The file is read as soon as the member has said where it goes. */
const ADDRESS_LIVES_MS = 10 * 60_000;

/** A title as the name of a file, without its ending. */
export function fileStemOf(title: string): string {
  const allowed = title
    .normalize("NFC")
    .replace(/^[.\s]+|[.\s]+$/g, "")
    .replace(UNSAFE_RUNS, "_");
  const stem = Array.from(allowed).slice(0, MAX_STEM_LENGTH).join("");
  return stem.replace(/[.\s]+$/, "") || "_";
}

/** Within the press that asked for it: the application saves nothing that nobody asked for. */
export function saveFile(name: string, file: Blob): void {
  const link = document.createElement("a");
  link.href = URL.createObjectURL(file);
  link.download = name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), ADDRESS_LIVES_MS);
}
