import { useRef, useState } from "react";
import { useIsHere } from "../../lib/use-is-here";
import { sendChange } from "../../saving/send-change";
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
  const isHere = useIsHere();
  const [hasFailed, setFailed] = useState(false);
  const underWay = useRef(0);

  const run = async (text: string): Promise<boolean> => {
    const title = text.trim();
    const { id, title: now } = meeting();
    setFailed(false);
    if (title === "" || (title === now && underWay.current === 0)) return true;
    underWay.current++;
    try {
      await sendChange(changeOfMeeting({ id, action: "rename", title }, now || title), isHere);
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
