import type { ShareKind, ShareSettings } from "@rurove/api-client/resources/shares";
import type { Sharing } from "../record/create-share-controller";

/** Why sharing can't begin as it is chosen, by the name of its text; null when it can. */
export function startBlocker(
  kind: ShareKind,
  { record, settings, passcode }: Pick<Sharing, "record" | "settings" | "passcode">,
): "needPeople" | "noContent" | "blocked" | null {
  if (!record || !settings) return "blocked";
  const { audience, recipient_user_ids, approved_minute_id, transcript, audio } = settings;
  if (audience === "named" && recipient_user_ids.length === 0) return "needPeople";
  if (kind === "meeting" && !hasContents(settings)) return "noContent";
  const { allowed_options: allowed } = record;
  const isForbidden =
    kind === "meeting" &&
    ((approved_minute_id !== null && !allowed.sharing_minutes) ||
      (transcript && !allowed.sharing_transcript) ||
      (audio && !allowed.sharing_audio));
  const lacksPasscode = audience === "guest" && !passcode;
  return isForbidden || !allowed[`sharing_${audience}`] || lacksPasscode ? "blocked" : null;
}

/** Whether there is anything to see. */
export const hasContents = ({ approved_minute_id, transcript, audio }: ShareSettings): boolean =>
  approved_minute_id !== null || transcript || audio;
