import {
  type MinutesTemplate,
  TEMPLATE_NAME_MAX_LENGTH,
  TEMPLATE_NOTES_MAX_BYTES,
} from "@rurove/api-client/resources/templates";
import { refusalOf } from "../../service/refusal";

const ENDINGS = [".docx", ".pdf", ".md", ".txt"];
/** As the system's file picker takes it */
export const NOTES_FILES = ENDINGS.join(",");

/** Why the AI can't read the file; asked before anything is sent. */
export function notesFileProblem({
  name,
  size,
}: Pick<File, "name" | "size">): "sizeError" | "typeError" | null {
  if (size > TEMPLATE_NOTES_MAX_BYTES) return "sizeError";
  return ENDINGS.some((ending) => name.toLowerCase().endsWith(ending)) ? null : "typeError";
}

/** "Weekly_sync--notes.v2.docx" was kept for "Weekly sync notes.v2". */
export const nameFromFile = (fileName: string): MinutesTemplate["name"] =>
  fileName
    .replace(/\.[^.]+$/, "")
    .replace(/[_-]+/g, " ")
    .trim()
    .slice(0, TEMPLATE_NAME_MAX_LENGTH);

type AnalysisProblem =
  | "seat"
  | "incident"
  | `create.${"sizeError" | "typeError" | "parseError" | "creditError" | "busyError" | "permissionError" | "requestError"}`;

/** What to tell a member whose file didn't become a template. */
export function analysisProblem(error: unknown): AnalysisProblem {
  switch (refusalOf(error).kind) {
    case "seatRequired":
      return "seat";
    case "incident":
      return "incident";
    case "creditsUsedUp":
      return "create.creditError";
    case "conflict":
    case "tooMany":
      return "create.busyError";
    case "notAllowed":
    case "notFound":
      return "create.permissionError";
    case "tooLarge":
      return "create.sizeError";
    case "wrongFileType":
      return "create.typeError";
    case "invalid":
      return "create.parseError";
    default:
      return "create.requestError";
  }
}
