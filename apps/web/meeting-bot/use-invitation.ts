import type { BotInvitation } from "@rurove/api-client/resources/meeting-bots";
import { useEffect, useRef, useState } from "react";
import { useLocale } from "use-intl";
import { useFolderFinder } from "../folder-choice/use-folder-finder";
import { botPath } from "../lib/paths";
import { useTranslations } from "../messages";
import { getAppLocation, navigateTo } from "../navigation/hash-router";
import { getApiClient } from "../service/registry";
import { createInvitations } from "./create-invitations";
import { type InvitationRefusal, invitationRefusal } from "./invitation-refusal";

export interface KeptInvitation {
  refusal: InvitationRefusal | null;
  invitations: ReturnType<typeof createInvitations>;
}

interface InvitationOptions {
  /** From a form that is opened again */
  kept: KeptInvitation | null;
  onInvited: () => void;
  /** The form is to be there when the member comes back. Also called when the page has been left meanwhile. */
  onLost: (lost: KeptInvitation) => void;
}

/** Sends a bot on its way and leads to its page. */
export function useInvitation({ kept, onInvited, onLost }: InvitationOptions) {
  const locale = useLocale();
  const t = useTranslations("common.meetingBot");
  const live = useTranslations("common.live");
  const minutes = useTranslations("common.sttMinutes");
  const incident = useTranslations("common.incident");
  const findFolder = useFolderFinder();
  const [invitations] = useState(() => kept?.invitations ?? createInvitations());
  const [isSending, setSending] = useState(false);
  const [refusal, setRefusal] = useState(kept?.refusal?.isSignedOut ? null : (kept?.refusal ?? null));
  const isOpen = useRef(false);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);

  /** Answers with the bot's meeting. */
  async function send(
    folderId: string,
    details: Omit<BotInvitation, "request_id" | "project_id">,
  ): Promise<string | InvitationRefusal> {
    const client = getApiClient();
    const folder = await findFolder(client, folderId);
    if (typeof folder !== "string") return folder;
    try {
      return await invitations.invite(client, { ...details, project_id: folder });
    } catch (error) {
      return invitationRefusal(error, { t, live, minutes, incident });
    }
  }

  return {
    isSending,
    refusal,
    refuse: setRefusal,
    invitations,
    async start(...invitation: Parameters<typeof send>): Promise<void> {
      const { href } = getAppLocation();
      setRefusal(null);
      setSending(true);
      const outcome = await send(...invitation);
      setSending(false);
      // Another new meeting has the same path: its form must not be taken from the member.
      const isHere = isOpen.current && getAppLocation().href === href;
      if (typeof outcome === "string") {
        onInvited();
        if (isHere) navigateTo(botPath(locale, outcome), "replace");
        return;
      }
      if (outcome.mayHaveArrived || outcome.isSignedOut || !isHere) onLost({ refusal: outcome, invitations });
      setRefusal(outcome);
    },
  };
}
