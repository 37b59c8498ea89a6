import type { AskingClient } from "@rurove/api-client/create-client";
import { ensurePersonalProject } from "@rurove/api-client/resources/projects";
import { PERSONAL_FOLDER_ID } from "./folder-choice";

/** The id that the service knows: it makes the member's own folder only when something is to go there. */
export const findFolderId = async (client: AskingClient, id: string): Promise<string> =>
  id === PERSONAL_FOLDER_ID ? (await ensurePersonalProject(client)).id : id;
