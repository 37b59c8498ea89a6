import type { Translator } from "../messages";
import { type Refusal, refusalOf } from "../service/refusal";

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
  const refusal = refusalOf(error);
  switch (refusal.kind) {
    case "seatRequired":
      return { text: seat("missing.import") };
    case "tooFewMinutes":
      return { text: minutes("insufficient", { left: refusal.left, needed: refusal.needed }) };
    case "minutesUsedUp":
      return { text: minutes("exhaustedImport") };
    case "incident":
      return { text: incident("blocked") };
    case "unreadableFile":
      return { text: t("invalidFile"), isOutdated: true };
    case "signedOut":
      return { text: t("signInAgain"), isSignedOut: true };
    case "noAnswer":
      return lost;
  }
  const key = TEXTS[refusal.kind];
  if (!key) return elapsedMs >= LONG_UPLOAD_MS ? lost : { text: t("serviceError") };
  const line = /\bline\s+(\d+)/i.exec(refusal.message)?.[1];
  return { text: line ? `${t(key)} ${t("lineError", { line })}` : t(key) };
}

const TEXTS: Partial<Record<Refusal["kind"], "tooLarge" | "notAvailable" | "invalidFile" | "tryLater">> = {
  invalid: "invalidFile",
  botMinutesUsedUp: "notAvailable",
  creditsUsedUp: "notAvailable",
  graceOver: "notAvailable",
  notAllowed: "notAvailable",
  notFound: "notAvailable",
  notUnderstood: "invalidFile",
  tooLarge: "tooLarge",
  tooMany: "tryLater",
};
