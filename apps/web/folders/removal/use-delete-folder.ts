import { deleteProject, type ProjectDetail } from "@rurove/api-client/resources/projects";
import { useState } from "react";
import { useLocale } from "use-intl";
import { foldersPath } from "../../lib/paths";
import { useAppRouter } from "../../navigation/route-context";
import { refusalOf } from "../../service/refusal";
import { getApiClient } from "../../service/registry";
import { folderUnsure } from "../page/use-folder";

/** Deletes an empty folder and goes to the others. */
export function useDeleteFolder({ id }: ProjectDetail) {
  const locale = useLocale();
  const { push } = useAppRouter();
  const [isBusy, setBusy] = useState(false);
  const [error, setError] = useState<"notEmpty" | "failed" | null>(null);
  return {
    isBusy,
    error,
    async remove() {
      if (isBusy) return;
      setBusy(true);
      setError(null);
      try {
        await deleteProject(getApiClient(), id);
      } catch (refused) {
        const { kind } = refusalOf(refused);
        // An earlier request has done it whose answer got lost, or somebody else was faster.
        if (kind !== "notFound") {
          setError(kind === "conflict" ? "notEmpty" : "failed");
          setBusy(false);
          return folderUnsure(id);
        }
      }
      push(foldersPath(locale));
    },
  };
}
