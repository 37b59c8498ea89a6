import { apiPath } from "../api-path";
import type { AskingClient } from "../create-client";

export interface MinutesDocument {
  id: string;
  status: "preparing" | "ready" | "failed";
}

export const DOCUMENT_TYPES = {
  docx: "application/vnd.openxmlformats-officedocument.wordprocessingml.document",
  md: "text/markdown",
  preview: "application/pdf",
} as const;
export type MinutesDocumentFormat = keyof typeof DOCUMENT_TYPES;

const documents = (sessionId: string, version: number) =>
  apiPath`minutes/${sessionId}/versions/${version}/document`;

const documentPath = (sessionId: string, version: number, documentId: string) =>
  `${documents(sessionId, version)}/${encodeURIComponent(documentId)}`;

export const createMinutesDocument = (client: AskingClient, sessionId: string, version: number) =>
  client.ask<MinutesDocument>(documents(sessionId, version), {});

export const getMinutesDocument = (
  client: AskingClient,
  sessionId: string,
  version: number,
  documentId: string,
) => client.get<MinutesDocument>(documentPath(sessionId, version, documentId));

export const retryMinutesDocument = (
  client: AskingClient,
  sessionId: string,
  version: number,
  documentId: string,
) => client.ask<MinutesDocument>(`${documentPath(sessionId, version, documentId)}/retry`, {});

export const downloadMinutesDocument = (
  client: AskingClient,
  sessionId: string,
  version: number,
  documentId: string,
  format: MinutesDocumentFormat,
) =>
  client.getBlob(
    `${documentPath(sessionId, version, documentId)}/file?fmt=${format}`,
    DOCUMENT_TYPES[format],
  );

export async function getMinutesCopyText(
  client: AskingClient,
  sessionId: string,
  version: number,
  documentId: string,
): Promise<string> {
  const file = `${documentPath(sessionId, version, documentId)}/file?fmt=copy`;
  return (await client.getBlob(file, DOCUMENT_TYPES.md)).text();
}
