import { DOCUMENT_TYPES } from "@rurove/api-client/resources/minutes-documents";

/** The files that the service writes for the user, and how it has to send them. */
export const ARTIFACT_FORMATS = {
  docx: {
    mime: DOCUMENT_TYPES.docx,
    extension: "docx",
    disposition: "attachment",
  },
  md: { mime: DOCUMENT_TYPES.md, extension: "md", disposition: "attachment" },
  csv: { mime: "text/csv", extension: "csv", disposition: "attachment" },
  /** Shown in the page and never saved. */
  preview: { mime: DOCUMENT_TYPES.preview, extension: "pdf", disposition: "inline" },
} as const;

export type ArtifactFormat = keyof typeof ARTIFACT_FORMATS;
