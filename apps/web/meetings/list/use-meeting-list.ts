import { useEffect, useState, useSyncExternalStore } from "react";
import { useReturn } from "../../lib/use-return";
import { getApiClient } from "../../service/registry";
import { createMeetingList } from "./create-meeting-list";

/** The meetings of the page on screen. */
export function useMeetingList() {
  const [meetings] = useState(() => createMeetingList(getApiClient()));
  useEffect(() => meetings.start(), [meetings]);
  // Perhaps from another computer: a list in which nothing goes on has not been asked for since.
  useReturn(() => void meetings.check());
  const state = useSyncExternalStore(meetings.subscribe, meetings.getState);
  return { ...state, load: meetings.load, refresh: meetings.refresh };
}
