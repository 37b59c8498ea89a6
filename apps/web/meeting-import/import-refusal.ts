import { ApiClientError } from "@rurove/api-client/create-client";
import {
  isIncidentBlockedError,
  isSeatRequiredError,
  isSttMinutesExhaustedError,
  sttMinutesShortfall,
} from "../lib/service-errors";
import type { Translator } from "../messages";
import { isSignedOutError, LocalApiError } from "../service/local-api-error";

/** A failure after that time is more likely the connection's than the file's. */
const LONG_UPLOAD_MS = 10_000;

export interface ImportTexts {
  t: Translator<"common.fileImport">;
  minutes: Translator<"common.sttMinutes">;
  incident: Translator<"common.incident">;
  seat: Translator<"orgAdmin.memberSeat">;
}

export interface ImportRefusal {
  text: string;
  /** The file may have arrived all the same: sent again, it would be there twice. */
  mayHaveArrived?: boolean;
  /** The file has changed or gone since it was chosen: only choosing it again gives access to it. */
  isOutdated?: boolean;
  /** The page gives way to the sign-in form. */
  isSignedOut?: boolean;
}

/** Why a file did not become a meeting. */
export function importRefusal(
  error: unknown,
  elapsedMs: number,
  { t, minutes, incident, seat }: ImportTexts,
): ImportRefusal {
  const lost = { text: t("connectionLost"), mayHaveArrived: true };
  if (isSeatRequiredError(error)) return { text: seat("missing.import") };
  const shortfall = sttMinutesShortfall(error);
  if (shortfall) return { text: minutes("insufficient", shortfall) };
  if (isSttMinutesExhaustedError(error)) return { text: minutes("exhaustedImport") };
  if (isIncidentBlockedError(error)) return { text: incident("blocked") };
  // It never left this computer.
  if (error instanceof LocalApiError && error.code === "file_unreadable")
    return { text: t("invalidFile"), isOutdated: true };
  if (isSignedOutError(error)) return { text: t("signInAgain"), isSignedOut: true };
  if (!(error instanceof ApiClientError)) return lost;

  const key = STATUS_TEXTS[error.status];
  if (!key) return elapsedMs >= LONG_UPLOAD_MS ? lost : { text: t("serviceError") };
  const line = /\bline\s+(\d+)/i.exec(error.message)?.[1];
  return { text: line ? `${t(key)} ${t("lineError", { line })}` : t(key) };
}

const STATUS_TEXTS: Partial<Record<number, "tooLarge" | "notAvailable" | "invalidFile" | "tryLater">> = {
  400: "invalidFile",
  403: "notAvailable",
  404: "notAvailable",
  413: "tooLarge",
  422: "invalidFile",
  429: "tryLater",
};
