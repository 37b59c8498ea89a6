import { fittingStem, UNSAFE_IN_FILE_NAMES, WINDOWS_DEVICE } from "@rurove/desktop-contract/file-names";
import { ARTIFACT_FORMATS } from "./artifact-formats";

/** What may reach the user's disk, by kind and media type, and the extension that it gets there. */
const EXTENSIONS = {
  document: {
    [ARTIFACT_FORMATS.docx.mime]: "docx",
    [ARTIFACT_FORMATS.md.mime]: "md",
    [ARTIFACT_FORMATS.csv.mime]: "csv",
    "text/plain": "txt",
  },
  audio: { "audio/ogg": "ogg" },
} as const;
export type DownloadKind = keyof typeof EXTENSIONS;

const isUnsafe = (name: string): boolean =>
  name.search(UNSAFE_IN_FILE_NAMES) >= 0 || /^[.\s]|[.\s]$/.test(name);

/** The name to offer for a file, good on every system; null when the suggested one cannot be trusted. */
export const safeDownloadName = (suggested: string, mime: string, kind: DownloadKind): string | null => {
  const extensions: Readonly<Record<string, string>> = EXTENSIONS[kind];
  const extension = Object.hasOwn(extensions, mime) ? extensions[mime] : undefined;
  if (!extension || isUnsafe(suggested)) return null;
  const name = suggested.normalize("NFC");
  if (!name.toLowerCase().endsWith(`.${extension}`)) return null;

  const stem = name.slice(0, -extension.length - 1);
  const kept = fittingStem(stem, `.${extension}`);
  const isSound = (part: string) => part !== "" && !isUnsafe(part) && !WINDOWS_DEVICE.test(part);
  return isSound(stem) && isSound(kept) ? `${kept}.${extension}` : null;
};
