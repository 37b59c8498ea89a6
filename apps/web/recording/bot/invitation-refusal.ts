import { ApiClientError } from "@rurove/api-client/create-client";
import {
  isBotMinutesExhaustedError,
  isIncidentBlockedError,
  isSeatRequiredError,
  isSttMinutesExhaustedError,
} from "../../lib/service-errors";
import type { Translator } from "../../messages";

export interface InvitationTexts {
  t: Translator<"common.meetingBot">;
  live: Translator<"common.live">;
  minutes: Translator<"common.sttMinutes">;
  incident: Translator<"common.incident">;
}

/** Why no bot is on its way, or that nobody knows. */
export function invitationRefusal(error: unknown, { t, live, minutes, incident }: InvitationTexts): string {
  if (isSeatRequiredError(error)) return live("seatRequired");
  if (isSttMinutesExhaustedError(error)) return minutes("exhaustedBot");
  if (isBotMinutesExhaustedError(error)) return minutes("botExhausted");
  if (isIncidentBlockedError(error)) return incident("blocked");
  const key = error instanceof ApiClientError && STATUS_TEXTS[error.status];
  return t(key || "uncertain");
}

const STATUS_TEXTS: Partial<Record<number, "invalidLink" | "unavailable" | "error">> = {
  401: "error",
  403: "error",
  404: "error",
  422: "invalidLink",
  503: "unavailable",
};
