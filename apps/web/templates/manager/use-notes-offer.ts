import { getDraftFromNotesCapability } from "@rurove/api-client/resources/templates";
import { useTranslations } from "../../messages";
import { useHasSeat } from "../../service/usage";
import { useAnswer } from "../../service/use-answer";

/** Whether templates can be made from notes, and why not just now. */
export function useNotesOffer(): { isOffered: boolean; blocked: string | null } {
  const seat = useTranslations("orgAdmin.memberSeat.missing");
  const incident = useTranslations("common.incident");
  const { enabled, reason } = useAnswer(getDraftFromNotesCapability).data ?? { enabled: false, reason: null };
  const hasSeat = useHasSeat();
  const isPaused = reason === "incident";
  return {
    isOffered: enabled || isPaused,
    blocked: hasSeat === false ? seat("fromNotes") : isPaused ? incident("paused") : null,
  };
}
