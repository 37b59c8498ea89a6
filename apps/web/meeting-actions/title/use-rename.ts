import { useRef, useState } from "react";
import { useIsHere } from "../../lib/use-is-here";
import { useTranslations } from "../../messages";
import { sendChange } from "../../saving/send-change";
import { changeErrorCode } from "../../service/refusal";
import { changeOfMeeting } from "../meeting-change";
import { useMeetingFailure } from "../use-meeting-failure";

export interface Rename {
  /** Says whether there is nothing left to save; otherwise the member goes on writing. */
  run: (text: string) => Promise<boolean>;
  /** Why the last title wasn't taken */
  error: string | null;
}

interface MeetingToRename {
  id: string;
  title: string;
}

/** Gives a meeting that is open another title. */
export function useRename(
  meeting: () => MeetingToRename,
  onTitle: (title: string) => void,
  onFailed?: (error: string) => void,
): Rename {
  const t = useTranslations("common.review");
  const failureOf = useMeetingFailure();
  const isHere = useIsHere();
  const [error, setError] = useState<string | null>(null);
  const underWay = useRef(0);

  const run = async (text: string): Promise<boolean> => {
    const title = text.trim();
    const { id, title: now } = meeting();
    setError(null);
    if (title === "" || (title === now && underWay.current === 0)) return true;
    underWay.current++;
    try {
      await sendChange(changeOfMeeting({ id, action: "rename", title }, now || title), isHere);
      onTitle(title);
      return true;
    } catch (refused) {
      const failure = failureOf(changeErrorCode(refused), t("renameFailed"));
      setError(failure);
      onFailed?.(failure);
      return false;
    } finally {
      underWay.current--;
    }
  };
  return { run, error };
}
