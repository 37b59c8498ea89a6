import { useEffect, useState, useSyncExternalStore } from "react";
import { getApiClient } from "../../service/registry";
import { createMeetingList } from "./create-meeting-list";

/** The meetings of the page on screen. */
export function useMeetingList() {
  const [meetings] = useState(() => createMeetingList(getApiClient()));
  useEffect(() => meetings.start(), [meetings]);
  const state = useSyncExternalStore(meetings.subscribe, meetings.getState);
  return { ...state, load: meetings.load, refresh: meetings.refresh };
}
