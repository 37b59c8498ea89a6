import type { Translator } from "../messages";
import { refusalOf } from "../service/refusal";

export interface InvitationTexts {
  t: Translator<"common.meetingBot">;
  live: Translator<"common.live">;
  minutes: Translator<"common.sttMinutes">;
  incident: Translator<"common.incident">;
}

export interface InvitationRefusal {
  text: string;
  /** A bot may be on its way all the same: the same invitation, sent again, brings no second one. */
  mayHaveArrived?: boolean;
  /** The page gives way to the sign-in form. */
  isSignedOut?: boolean;
}

/** Why no bot is on its way, or that nobody knows. */
export function invitationRefusal(
  error: unknown,
  { t, live, minutes, incident }: InvitationTexts,
): InvitationRefusal {
  const refusal = refusalOf(error);
  switch (refusal.kind) {
    case "seatRequired":
      return { text: live("seatRequired") };
    case "minutesUsedUp":
      return { text: minutes("exhaustedBot") };
    case "botMinutesUsedUp":
      return { text: minutes("botExhausted") };
    case "incident":
      return { text: incident("blocked") };
    case "signedOut":
      return { text: t("error"), isSignedOut: true };
    case "creditsUsedUp":
    case "graceOver":
    case "tooFewMinutes":
    case "notAllowed":
    case "notFound":
      return { text: t("error") };
    case "invalid":
      return { text: t("invalidLink") };
    case "unavailable":
      return { text: t("unavailable") };
    default:
      return { text: t("uncertain"), mayHaveArrived: true };
  }
}
