import { getProject, type ProjectDetail } from "@rurove/api-client/resources/projects";
import { listMinutesTemplates } from "@rurove/api-client/resources/templates";
import { useReturn } from "../../lib/use-return";
import { changed, changedPart } from "../../service/changed";
import { type LoadedAnswer, useLoadedAnswer } from "../../service/loaded-answer";
import { refusalOf } from "../../service/refusal";

/** The folder as the service has it: read anew when the member comes back, and after everything that has failed. */
export function useFolder(loaded: LoadedAnswer<ProjectDetail>) {
  const { data: folder, error } = useLoadedAnswer(loaded);
  useReturn(() => folderUnsure(folder.id));
  return { folder, isGone: error !== null && refusalOf(error).kind === "notFound" };
}

/** Shows at once what the service has taken. */
export const folderChanged = (id: string, change: (folder: ProjectDetail) => Partial<ProjectDetail>): void =>
  changedPart(getProject, (folder) => (folder.id === id ? { ...folder, ...change(folder) } : folder));

/** Others may have changed the folder, or removed it. */
export function folderUnsure(id: string): void {
  // What this member may do here is told with both.
  changed(getProject, id);
  changed(listMinutesTemplates);
}
