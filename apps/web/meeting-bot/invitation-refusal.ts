import { ApiClientError } from "@rurove/api-client/create-client";
import {
  isBotMinutesExhaustedError,
  isIncidentBlockedError,
  isSeatRequiredError,
  isSttMinutesExhaustedError,
} from "../lib/service-errors";
import type { Translator } from "../messages";
import { isSignedOutError } from "../service/local-api-error";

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
  if (isSeatRequiredError(error)) return { text: live("seatRequired") };
  if (isSttMinutesExhaustedError(error)) return { text: minutes("exhaustedBot") };
  if (isBotMinutesExhaustedError(error)) return { text: minutes("botExhausted") };
  if (isIncidentBlockedError(error)) return { text: incident("blocked") };
  if (isSignedOutError(error)) return { text: t("error"), isSignedOut: true };
  const key = error instanceof ApiClientError && STATUS_TEXTS[error.status];
  return key ? { text: t(key) } : { text: t("uncertain"), mayHaveArrived: true };
}

const STATUS_TEXTS: Partial<Record<number, "invalidLink" | "unavailable" | "error">> = {
  403: "error",
  404: "error",
  422: "invalidLink",
  503: "unavailable",
};
