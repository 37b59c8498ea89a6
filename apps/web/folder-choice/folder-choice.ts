import type { ProjectSummary } from "@rurove/api-client/resources/projects";
import { storedText } from "../lib/stored-choice";

export type FolderOption = Pick<ProjectSummary, "id" | "name" | "kind">;

/** Stands for the member's own folder before the service has made one. */
export const PERSONAL_FOLDER_ID = "personal";

export function withPersonalFolderFirst(folders: readonly FolderOption[], name: string): FolderOption[] {
  const own = folders.find(({ kind }) => kind === "personal");
  return [
    { id: own?.id ?? PERSONAL_FOLDER_ID, name, kind: "personal" },
    ...folders.filter(({ kind }) => kind !== "personal"),
  ];
}

/** The first wish that is in the list, else the member's own folder. */
export function pickFolderId(
  folders: readonly FolderOption[],
  wanted: string | null,
  preferred: string | null,
): string {
  const own = folders.find(({ kind }) => kind === "personal")?.id ?? "";
  // The service may have made it since.
  if (wanted === PERSONAL_FOLDER_ID) return own;
  const isListed = (id: string | null) => folders.some((folder) => folder.id === id);
  return [wanted, preferred].find(isListed) ?? own;
}

/** The folder of the last meeting, apart for each organisation. */
export const lastFolder = storedText("dk.live.projectId:");

/** Who may read the meeting by default. */
export const audienceKeyOf = (folder: FolderOption | undefined) =>
  folder && (folder.kind === "personal" ? "personalAudience" : "folderAudience");

export const defaultMeetingTitle = (folderName: string, day: string): string =>
  folderName && `${folderName} — ${day}`;
