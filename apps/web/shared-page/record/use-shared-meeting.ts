import type { ApiClient } from "@rurove/api-client/create-client";
import { useEffect, useMemo, useSyncExternalStore } from "react";
import { createSharedMeeting } from "./create-shared-meeting";

/** What a share link opens, followed for as long as the page is there. Keep the client. */
export function useSharedMeeting(client: ApiClient, shareId: string) {
  const controller = useMemo(() => createSharedMeeting(client, shareId), [client, shareId]);
  useEffect(() => controller.open(), [controller]);
  const { refresh, reveal, state } = controller;
  return { ...useSyncExternalStore(state.subscribe, state.getState), refresh, reveal };
}
export type SharedMeetingView = ReturnType<typeof useSharedMeeting>;
