import { useEffect, useState, useSyncExternalStore } from "react";
import { getApiClient } from "../../service/registry";
import { createMeetingList } from "./create-meeting-list";

/** The meetings of the page on screen. */
export function useMeetingList() {
  const [meetings] = useState(() => createMeetingList(getApiClient()));
  useEffect(() => meetings.start(), [meetings]);
  useEffect(() => {
    // The member comes back, perhaps from another computer: a list in which nothing goes on has not been asked for since.
    const onReturn = () => {
      if (document.visibilityState === "visible") void meetings.check();
    };
    window.addEventListener("focus", onReturn);
    document.addEventListener("visibilitychange", onReturn);
    return () => {
      window.removeEventListener("focus", onReturn);
      document.removeEventListener("visibilitychange", onReturn);
    };
  }, [meetings]);
  const state = useSyncExternalStore(meetings.subscribe, meetings.getState);
  return { ...state, load: meetings.load, refresh: meetings.refresh };
}
