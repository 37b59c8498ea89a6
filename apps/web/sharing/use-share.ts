import type { ShareKind } from "@rurove/api-client/resources/shares";
import { useEffect, useMemo, useState } from "react";
import { useSelected } from "../lib/store";
import { useSteadyActions } from "../lib/use-steady-actions";
import { getApiClient } from "../service/registry";
import { createShareController, type Sharing } from "./record/create-share-controller";
import { isShareActive } from "./record/share-settings";

export type Share = ReturnType<typeof useShare>;

const canManageShare = (kind: ShareKind, { record }: Sharing): boolean => {
  if (!record?.can_manage) return false;
  const { allowed_options } = record;
  return allowed_options.meeting_sharing && allowed_options[`sharing_${kind}`];
};

/**
 * Who else may see the meeting, for a page that has buttons leading there. A meeting that still runs is shared apart from
 * what is there afterwards; `sessionId` is empty while there is none yet. Its title is for whoever has left the page.
 */
export function useShare(sessionId: string, kind: ShareKind, title: string) {
  const client = getApiClient();
  const named = useSteadyActions({ title: () => title });
  const controller = useMemo(
    () => createShareController(client, sessionId || null, kind, named.title),
    [client, sessionId, kind, named],
  );
  useEffect(() => controller.open(), [controller]);
  const canManage = useSelected(controller.state, (state) => canManageShare(kind, state));
  const isActive = useSelected(controller.state, ({ record }) => isShareActive(record));
  const canRetry = useSelected(controller.state, (state) => state.canRetryLoading);
  const isLoading = useSelected(controller.state, ({ status }) => status === "loading");

  const [isOpen, setOpen] = useState(false);
  // Somebody who lost the meeting, and gets it back, hasn't asked for the dialog again.
  if (isOpen && !canManage) setOpen(false);
  return {
    sessionId,
    kind,
    controller,
    /** The member may decide. Without it there is nothing to press. */
    canManage,
    isActive,
    /** Nobody knows yet whether the member may decide. */
    canRetry,
    isLoading,
    isOpen: isOpen && canManage,
    open() {
      setOpen(true);
      void controller.reload();
    },
    close: () => setOpen(false),
    retry: () => void controller.reload(),
  };
}
