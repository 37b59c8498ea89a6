import type { LeaveReason } from "../../navigation/leaving/at-stake";
import { isBusyWith, isTaken, type LiveState } from "../recorder/live-state";

/** What leaving would mean now. An open dialog goes from one to the next as the meeting is saved. */
export type LeaveForm =
  | "recording"
  | "transcript-saving"
  | "transcript-later"
  | "transcript-failed"
  | "transcript-failed-later"
  | "audio-sending"
  | "audio-sending-later"
  | "audio-sent"
  | "audio-failed"
  | "audio-failed-later"
  | "saved";

const isDelivered = ({ audio }: LiveState): boolean => audio?.delivery?.committed === true;

export function leaveFormOf(state: LiveState): LeaveForm {
  const { phase, controller, finished, saveFailure } = state;
  const orLater = <Form extends "transcript-failed" | "audio-failed" | "audio-sending">(form: Form) =>
    isRestKept(state) ? (`${form}-later` as const) : form;
  if (phase === "saving") return "transcript-saving";
  if (phase === "failed" && saveFailure?.of === "audio") return orLater("audio-failed");
  if (phase === "failed" && controller) return orLater("transcript-failed");
  if (phase === "saving-audio") return isDelivered(state) ? "audio-sent" : orLater("audio-sending");
  if (phase === "ended") return finished?.finalizeAudio ? "audio-sent" : "saved";
  return "recording";
}

/** Whatever is still missing can be sent from this computer, also when nobody waits for it. */
export const isRestKept = ({ controller, finished, fullSince, isUnkept }: LiveState): boolean =>
  (controller ?? finished)?.isRestKept === true && fullSince === null && !isUnkept;

/** What the page guards; null lets everybody go. */
export function leaveReasonOf(state: LiveState): LeaveReason | null {
  const { phase, controller, saveFailure } = state;
  if (isTaken(state) && isRestKept(state)) return null;
  if (isBusyWith(state, "starting") || phase === "recording" || (phase === "failed" && controller))
    return "recording";
  if (phase === "saving") return "busy";
  const isSending = phase === "saving-audio" || (phase === "failed" && saveFailure?.of === "audio");
  return isSending && !isDelivered(state) ? "busy" : null;
}

/** How much of the sound has arrived, in whole percent. */
export function deliveredPercent({ audio }: LiveState): number {
  const { total, remaining } = audio?.delivery ?? { total: 1, remaining: 1 };
  return total === 0 ? 100 : Math.floor(((total - remaining) * 100) / total);
}
