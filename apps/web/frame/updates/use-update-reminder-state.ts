import {
  type DesktopUpdateReminder,
  UPDATE_REMINDER_HIDDEN,
  type UpdateReminderState,
} from "@rurove/desktop-contract/update-reminder";
import { useEffect, useState } from "react";

/** Whether a new version waits to be installed. */
export function useUpdateReminderState(facade: DesktopUpdateReminder): UpdateReminderState {
  const [state, setState] = useState(UPDATE_REMINDER_HIDDEN);
  useEffect(() => {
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
  return state;
}
