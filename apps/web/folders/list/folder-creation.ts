import { createProject, listProjects, type ProjectSummary } from "@rurove/api-client/resources/projects";
import { wordsNow } from "../../saving/change-texts";
import type { Change } from "../../saving/send-change";

/** Left while it was being made */
export const LEFT_FOLDER = "new folder";

/** When the answer gets lost, the folder may be there all the same: who tried again would have it twice. */
export const folderCreation = (name: string, known: readonly ProjectSummary[]): Change<ProjectSummary> => ({
  of: LEFT_FOLDER,
  texts: () => ({ failed: wordsNow("common.projects")("notCreated", { name }) }),
  editor: { kind: LEFT_FOLDER, saving: name },
  send: (client) => createProject(client, name),
  async ifLost(client) {
    const { projects } = await listProjects(client);
    const isIt = (folder: ProjectSummary) =>
      folder.name === name && !known.some(({ id }) => id === folder.id);
    return projects.find(isIt) ?? null;
  },
});
