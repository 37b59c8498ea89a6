import type { ApiClient } from "@rurove/api-client/create-client";
import { createProject, listProjects, type ProjectSummary } from "@rurove/api-client/resources/projects";
import { mayHaveArrived } from "../../saving/carry-out";

/** When the answer gets lost, the folder may be there all the same: who tried again would have it twice. */
export async function createFolderOnce(
  client: ApiClient,
  name: string,
  known: readonly ProjectSummary[],
): Promise<ProjectSummary> {
  try {
    return await createProject(client, name);
  } catch (error) {
    if (!mayHaveArrived(error)) throw error;
    const { projects } = await listProjects(client).catch(() => {
      throw error;
    });
    const created = projects.find(
      (folder) => folder.name === name && !known.some(({ id }) => id === folder.id),
    );
    if (!created) throw error;
    return created;
  }
}
