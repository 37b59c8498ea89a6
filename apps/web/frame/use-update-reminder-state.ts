import { useEffect, useState } from "react";
import type { UpdateReminderFacade, UpdateReminderState } from "../desktop/window-objects";

const HIDDEN: UpdateReminderState = { popup: false, entry: false };

/** Whether a new version waits to be installed. */
export function useUpdateReminderState(facade: UpdateReminderFacade | null): UpdateReminderState {
  const [state, setState] = useState(HIDDEN);
  useEffect(() => {
    if (!facade) return;
    let isAnswerWanted = true;
    const accept = (next: UpdateReminderState) => {
      isAnswerWanted = false;
      setState(next);
    };
    const unsubscribe = facade.onState(accept);
    void facade.read().then((first) => isAnswerWanted && accept(first));
    return () => {
      isAnswerWanted = false;
      unsubscribe();
    };
  }, [facade]);
  return facade ? state : HIDDEN;
}
