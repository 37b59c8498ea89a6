import { deleteProject, listProjects, type ProjectDetail } from "@rurove/api-client/resources/projects";
import { useLocale } from "use-intl";
import { foldersPath } from "../../lib/paths";
import { useAppRouter } from "../../navigation/route-context";
import { deletionTexts } from "../../saving/change-texts";
import { useChange } from "../../saving/use-change";
import { changed } from "../../service/changed";
import { ignoreGone, refusalOf } from "../../service/refusal";

/** Deletes an empty folder and goes to the others. */
export function useDeleteFolder({ id, name }: ProjectDetail) {
  const locale = useLocale();
  const { push } = useAppRouter();
  const { isBusy, error, run } = useChange();
  return {
    isBusy,
    error: error === null ? null : refusalOf(error).kind === "conflict" ? "notEmpty" : "failed",
    async remove() {
      const isDone = await run({
        of: `folder ${id}`,
        texts: deletionTexts(name),
        // An earlier request has done it whose answer got lost, or somebody else was faster.
        send: (client) => deleteProject(client, id).catch(ignoreGone),
        ifLost: "again",
        onDone: () => changed(listProjects),
      });
      if (isDone) push(foldersPath(locale));
    },
  } as const;
}
