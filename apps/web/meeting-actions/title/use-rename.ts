import { renameSession } from "@rurove/api-client/resources/sessions";
import { useRef, useState } from "react";
import { repeatUnanswered } from "../../saving/repeat-unanswered";
import { getApiClient } from "../../service/registry";

export interface Rename {
  /** Says whether there is nothing left to save; otherwise the member goes on writing. */
  run: (text: string) => Promise<boolean>;
  hasFailed: boolean;
}

interface MeetingToRename {
  id: string;
  title: string;
}

/** Gives a meeting that is open another title. */
export function useRename(meeting: () => MeetingToRename, onTitle: (title: string) => void): Rename {
  const client = getApiClient();
  const [hasFailed, setFailed] = useState(false);
  /** Titles are sent one after another: an answer that comes late would bring back an older one. */
  const last = useRef<Promise<unknown> | null>(null);

  const run = async (text: string): Promise<boolean> => {
    const title = text.trim();
    setFailed(false);
    if (title === "" || (title === meeting().title && !last.current)) return true;
    const turn = Promise.resolve(last.current).then(async () => {
      await repeatUnanswered(() => renameSession(client, meeting().id, title));
      onTitle(title);
    });
    const isOver = turn.catch(() => {});
    last.current = isOver;
    const isTaken = await turn.then(
      () => true,
      () => false,
    );
    if (last.current === isOver) last.current = null;
    setFailed(!isTaken);
    return isTaken;
  };
  return { run, hasFailed };
}
