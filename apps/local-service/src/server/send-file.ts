import type { Context } from "hono";

const TYPES = {
  csv: "text/csv; charset=utf-8",
  docx: "application/vnd.openxmlformats-officedocument.wordprocessingml.document",
  md: "text/markdown; charset=utf-8",
  pdf: "application/pdf",
};

/** The application saves or shows a file only if these headers read exactly so; a PDF is for looking at. */
export const sendFile = (
  c: Context,
  stem: string,
  format: keyof typeof TYPES,
  content: string | Buffer,
): Response =>
  c.body(typeof content === "string" ? content : new Uint8Array(content), 200, {
    "content-type": TYPES[format],
    "content-disposition": `${format === "pdf" ? "inline" : "attachment"}; filename="${stem}.${format}"`,
  });
