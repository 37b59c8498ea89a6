import { isRequestFailure, type Refusal, refusalOf } from "../../service/refusal";

const FINAL: readonly Refusal["kind"][] = [
  "signedOut",
  "seatRequired",
  "minutesUsedUp",
  "botMinutesUsedUp",
  "creditsUsedUp",
  "graceOver",
  "tooFewMinutes",
  "conflict",
  "notFound",
  "notAllowed",
  "invalid",
];

/** Whether trying again is of no use: the service has said no, or there is nothing left to record. */
export function isRefusal(error: unknown): boolean {
  if (FINAL.includes(refusalOf(error).kind)) return true;
  return error instanceof Error && error.message === "source_ended";
}

/** Nothing answers: not the work, but the way to the service has failed. */
export const isOutOfReach = (error: unknown): boolean =>
  isRequestFailure(error) && refusalOf(error).kind === "noAnswer";

/** Whether the way to the service failed, and not a source of sound or a choice of the member. */
export const isPassing = (error: unknown): boolean =>
  isRequestFailure(error)
    ? !isRefusal(error)
    : error instanceof Error && error.message.startsWith("recognition");
