import { type FolderColor, type ProjectDetail, setProjectColor } from "@rurove/api-client/resources/projects";
import { useState } from "react";
import { repeatUnanswered } from "../../saving/repeat-unanswered";
import { useNewestChoice } from "../../saving/use-newest-choice";
import { getApiClient } from "../../service/registry";
import { folderChanged, folderUnsure } from "../page/use-folder";

export type FolderColorChoice = ReturnType<typeof useFolderColor>;

export function useFolderColor({ id, color: stored }: ProjectDetail) {
  const client = getApiClient();
  const { pending, choose } = useNewestChoice(async (color: FolderColor | null) => {
    await repeatUnanswered(() => setProjectColor(client, id, color));
    folderChanged(id, () => ({ color }));
  });
  const [hasFailed, setFailed] = useState(false);
  const color = pending ? pending.value : stored;
  return {
    color,
    hasFailed,
    async choose(next: FolderColor | null) {
      if (next === color) return;
      setFailed(false);
      try {
        await choose(next);
      } catch {
        setFailed(true);
        folderUnsure(id);
      }
    },
  };
}
