import { type FolderColor, type ProjectDetail, setProjectColor } from "@rurove/api-client/resources/projects";
import { useRef, useState } from "react";
import { repeatUnanswered } from "../../saving/repeat-unanswered";
import { getApiClient } from "../../service/registry";
import { folderChanged, folderUnsure } from "../page/use-folder";

export type FolderColorChoice = ReturnType<typeof useFolderColor>;

/**
 * A colour shows at once. One request goes out at a time, with the newest choice: so the last one is what the service
 * keeps, however fast somebody tries them.
 */
export function useFolderColor({ id, color: stored }: ProjectDetail) {
  /** Until the service has it; undefined when nothing is on its way */
  const [chosen, setChosen] = useState<FolderColor | null>();
  const newest = useRef<FolderColor | null>(undefined);
  const [hasFailed, setFailed] = useState(false);
  const color = chosen === undefined ? stored : chosen;

  const send = async () => {
    let sent: FolderColor | null;
    let isStored: boolean;
    do {
      sent = newest.current ?? null;
      const next = sent;
      isStored = await repeatUnanswered(() => setProjectColor(getApiClient(), id, next)).then(
        () => true,
        () => false,
      );
      if (isStored) folderChanged(id, () => ({ color: next }));
    } while (sent !== newest.current);
    newest.current = undefined;
    setChosen(undefined);
    setFailed(!isStored);
    if (!isStored) folderUnsure(id);
  };
  return {
    color,
    hasFailed,
    choose(next: FolderColor | null) {
      if (next === color) return;
      const isSending = newest.current !== undefined;
      newest.current = next;
      setChosen(next);
      setFailed(false);
      if (!isSending) void send();
    },
  };
}
