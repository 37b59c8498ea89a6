import type { BotInvitation } from "@rurove/api-client/resources/meeting-bots";
import { useState } from "react";
import { useLocale } from "use-intl";
import { useFolderFinder } from "../folder-choice/use-folder-finder";
import { ofMember } from "../lib/of-session";
import { botPath } from "../lib/paths";
import { useIsHere } from "../lib/use-is-here";
import { useTranslations } from "../messages";
import { getAppLocation, navigateTo } from "../navigation/hash-router";
import { currentVisit } from "../navigation/history/current-visit";
import { getApiClient } from "../service/registry";
import { createInvitations } from "./create-invitations";
import { type InvitationRefusal, invitationRefusal } from "./invitation-refusal";

/** Whoever looks at the meetings first invites from another form. */
const invitations = ofMember(createInvitations);

interface InvitationOptions {
  /** What a page that is opened again still has to say */
  keptRefusal: InvitationRefusal | null;
  /** `visit`: to the page from which it was sent, which may have been left meanwhile */
  onInvited: (sessionId: string, visit: string) => void;
  /** The form is to be there when the member comes back. */
  onLost: (refusal: InvitationRefusal, visit: string) => void;
  /** The form is on screen only until the bot's page is there. */
  onDone: () => void;
}

/** Sends a bot on its way and leads to its page. */
export function useInvitation({ keptRefusal, onInvited, onLost, onDone }: InvitationOptions) {
  const locale = useLocale();
  const t = useTranslations("common.meetingBot");
  const live = useTranslations("common.live");
  const minutes = useTranslations("common.sttMinutes");
  const incident = useTranslations("common.incident");
  const findFolder = useFolderFinder();
  const [isSending, setSending] = useState(false);
  const [refusal, setRefusal] = useState(keptRefusal?.isSignedOut ? null : keptRefusal);
  const isHere = useIsHere();

  /** Answers with the bot's meeting. */
  async function send(
    folderId: string,
    details: Omit<BotInvitation, "request_id" | "project_id">,
  ): Promise<string | InvitationRefusal> {
    const client = getApiClient();
    const { invite } = invitations();
    const folder = await findFolder(client, folderId);
    if (typeof folder !== "string") return folder;
    try {
      return await invite({ ...details, project_id: folder }, isHere);
    } catch (error) {
      return invitationRefusal(error, { t, live, minutes, incident });
    }
  }

  return {
    isSending,
    refusal,
    refuse: setRefusal,
    async start(...invitation: Parameters<typeof send>): Promise<void> {
      const { href } = getAppLocation();
      const visit = currentVisit();
      setRefusal(null);
      setSending(true);
      const outcome = await send(...invitation);
      // Another new meeting has the same path: its form must not be taken from the member.
      const isStill = isHere() && getAppLocation().href === href;
      if (typeof outcome === "string") {
        onInvited(outcome, visit);
        // The form can't be pressed again meanwhile: that would send another bot.
        if (!isStill) return setSending(false);
        onDone();
        return navigateTo(botPath(locale, outcome), "replace");
      }
      setSending(false);
      if (outcome.mayHaveArrived || outcome.isSignedOut || !isStill) onLost(outcome, visit);
      setRefusal(outcome);
    },
  };
}
