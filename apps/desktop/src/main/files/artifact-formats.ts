/** The files that the service writes for the user, and how it has to send them. */
export const ARTIFACT_FORMATS = {
  docx: {
    mime: "application/vnd.openxmlformats-officedocument.wordprocessingml.document",
    extension: "docx",
    disposition: "attachment",
  },
  md: { mime: "text/markdown", extension: "md", disposition: "attachment" },
  csv: { mime: "text/csv", extension: "csv", disposition: "attachment" },
  /** Shown in the page and never saved. */
  preview: { mime: "application/pdf", extension: "pdf", disposition: "inline" },
} as const;

export type ArtifactFormat = keyof typeof ARTIFACT_FORMATS;
