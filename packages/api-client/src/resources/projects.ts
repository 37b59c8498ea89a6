import { apiPath } from "../api-path";
import type { ApiClient, AskingClient } from "../create-client";

export const FOLDER_NAME_MAX_LENGTH = 100;
/** Of a single meeting there may be more to say. */
export const FOLDER_CONTEXT_MAX_LENGTH = 500;

/** The pages call them folders. */
export const FOLDER_COLORS = [
  "blue",
  "cyan",
  "green",
  "lime",
  "yellow",
  "orange",
  "red",
  "pink",
  "purple",
  "brown",
] as const;
export type FolderColor = (typeof FOLDER_COLORS)[number];
export type FolderKind = "personal" | "shared";

export interface ProjectSummary {
  id: string;
  name: string;
  kind: FolderKind;
  member_count: number;
  session_count: number;
  last_session_on: string | null;
}

export interface ProjectList {
  projects: ProjectSummary[];
  can_create: boolean;
  /** Names the member's place in this organisation, for choices remembered on this computer. */
  preference_scope: string;
}

export interface ProjectCandidate {
  user_id: string;
  display_name: string;
  email: string;
}

export interface ProjectMember extends ProjectCandidate {
  is_owner: boolean;
}

export interface ProjectDetail {
  id: string;
  name: string;
  kind: FolderKind;
  color: FolderColor | null;
  default_context: string | null;
  members: ProjectMember[];
  my_role: "owner" | "member";
  session_count: number;
  created_on: string;
  created_by_name: string | null;
  created_by_left: boolean;
}

export const listProjects = (client: AskingClient) => client.get<ProjectList>(apiPath`projects`);

export const createProject = (client: ApiClient, name: string) =>
  client.post<ProjectSummary>(apiPath`projects`, { name });

export async function deleteProject(client: ApiClient, id: string): Promise<void> {
  await client.delete(apiPath`projects/${id}`);
}

export const ensurePersonalProject = (client: AskingClient) =>
  client.ask<ProjectSummary>(apiPath`projects/personal`, {});

export const getProject = (client: AskingClient, id: string) =>
  client.get<ProjectDetail>(apiPath`projects/${id}`);

export const setProjectDefaultContext = (client: ApiClient, id: string, context: string | null) =>
  client.put<{ context: string | null }>(apiPath`projects/${id}/default-context`, { context });

export const setProjectColor = (client: ApiClient, id: string, color: FolderColor | null) =>
  client.put(apiPath`projects/${id}/color`, { color });

export const listProjectCandidates = (client: AskingClient, id: string) =>
  client.get<{ candidates: ProjectCandidate[] }>(apiPath`projects/${id}/candidates`);

export const addProjectMember = (client: ApiClient, id: string, userId: string) =>
  client.post<ProjectMember>(apiPath`projects/${id}/members`, { user_id: userId });

export async function removeProjectMember(client: ApiClient, id: string, userId: string): Promise<void> {
  await client.delete(apiPath`projects/${id}/members/${userId}`);
}

export async function setProjectOwner(client: ApiClient, id: string, userId: string): Promise<void> {
  await client.put(apiPath`projects/${id}/owner`, { user_id: userId });
}
