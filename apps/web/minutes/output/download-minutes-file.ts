import type { AskingClient } from "@rurove/api-client/create-client";
import { downloadMinutesDocument } from "@rurove/api-client/resources/minutes-documents";
import { fileStemOf } from "../../lib/file-stem-of";
import type { AppLocale } from "../../lib/locales";
import { saveFile } from "../../service/save-file";

export const MINUTES_FILES = { docx: "Word (.docx)", md: "Markdown (.md)" } as const;
export type MinutesFileFormat = keyof typeof MINUTES_FILES;
export const MINUTES_FILE_FORMATS = Object.keys(MINUTES_FILES) as MinutesFileFormat[];

const PREFIX = { ja: "議事録", en: "Minutes", vi: "Bien-ban" } as const satisfies Record<AppLocale, string>;

interface MinutesFile {
  sessionId: string;
  version: number;
  documentId: string;
  format: MinutesFileFormat;
  /** Of the meeting */
  title: string;
  locale: AppLocale;
}

/** To be called in the press that asks for the file, before any other request. */
export async function downloadMinutesFile(client: AskingClient, file: MinutesFile): Promise<void> {
  const { sessionId, version, documentId, format, title, locale } = file;
  const blob = await downloadMinutesDocument(client, sessionId, version, documentId, format);
  saveFile(`${PREFIX[locale]}_${fileStemOf(title)}_v${version}.${format}`, blob);
}
