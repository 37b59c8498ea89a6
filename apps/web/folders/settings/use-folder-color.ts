import { type FolderColor, type ProjectDetail, setProjectColor } from "@rurove/api-client/resources/projects";
import { useState } from "react";
import { changeOf } from "../../saving/change-texts";
import { useNewestChoice } from "../../saving/use-newest-choice";
import { folderChanged } from "../page/use-folder";

export type FolderColorChoice = ReturnType<typeof useFolderColor>;

export function useFolderColor({ id, name, color: stored }: ProjectDetail) {
  const { pending, choose } = useNewestChoice((color: FolderColor | null) => ({
    of: `color of ${id}`,
    texts: changeOf(name),
    send: (client) => setProjectColor(client, id, color),
    ifLost: "again",
    onDone: () => folderChanged(id, () => ({ color })),
  }));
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
      }
    },
  };
}
