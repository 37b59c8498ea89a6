import type { ApiClient } from "@rurove/api-client/create-client";
import type { SharedContent } from "@rurove/api-client/resources/shared-meetings";
import { useEffect, useMemo, useSyncExternalStore } from "react";
import { createSharedMeeting, type Grant } from "./create-shared-meeting";

/** What a share link opens, followed for as long as the page is there. Keep the client. */
export function useSharedMeeting(client: ApiClient, shareId: string) {
  const controller = useMemo(() => createSharedMeeting(client, shareId), [client, shareId]);
  useEffect(() => controller.open(), [controller]);
  const { refresh, reveal, state } = controller;
  return { ...useSyncExternalStore(state.subscribe, state.getState), refresh, reveal };
}

/** What is behind the gate, for the pages that show it */
export interface OpenedMeeting {
  client: ApiClient;
  shareId: string;
  grant: Grant;
  meeting: ReturnType<typeof useSharedMeeting> & { content: SharedContent };
}
