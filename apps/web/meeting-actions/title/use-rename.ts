import { useRef, useState } from "react";
import { sendChange } from "../../saving/send-change";
import { useIsWaiting } from "../../saving/use-is-waiting";
import { changeOfMeeting } from "../meeting-change";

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
  const isWaiting = useIsWaiting();
  const [hasFailed, setFailed] = useState(false);
  const underWay = useRef(0);

  const run = async (text: string): Promise<boolean> => {
    const title = text.trim();
    const { id, title: now } = meeting();
    setFailed(false);
    if (title === "" || (title === now && underWay.current === 0)) return true;
    underWay.current++;
    try {
      await sendChange(changeOfMeeting({ id, action: "rename", title }, now || title), isWaiting);
      onTitle(title);
      return true;
    } catch {
      setFailed(true);
      return false;
    } finally {
      underWay.current--;
    }
  };
  return { run, hasFailed };
}
