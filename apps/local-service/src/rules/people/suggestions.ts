import { ASSISTANT_QUESTION_MAX_LENGTH } from "@rurove/api-client/resources/assistant";
import type { SuggestionSlot, Suggestions } from "../../store/records/people";

export const SUGGESTION_PRESETS = {
  live: ["so_far", "last_10_minutes", "closing_check", "open_points"],
  review: ["three_lines", "follow_up_mail", "todo_by_owner", "next_agenda"],
} as const;
export type Surface = keyof typeof SUGGESTION_PRESETS;

export const SUGGESTION_LIMITS = {
  label_max_length: 30,
  question_max_length: ASSISTANT_QUESTION_MAX_LENGTH,
  custom_max: 20,
  pinned_max: 4,
};

const presetSlots = (surface: Surface): SuggestionSlot[] =>
  SUGGESTION_PRESETS[surface].map((id) => ({ kind: "preset", id, pinned: true }));

/** What a new member starts with. */
export const newSuggestions = (): Suggestions => ({
  layout: { live: presetSlots("live"), review: presetSlots("review") },
  custom: [],
});

const SURFACES: Surface[] = ["live", "review"];

/** A question of the member's own joins both lists, pinned on one of them while there is room. */
export function addSuggestion(
  { custom, layout }: Suggestions,
  question: Suggestions["custom"][number],
  pinOn: Surface,
): void {
  custom.push(question);
  for (const surface of SURFACES) {
    const pinned = layout[surface].filter((slot) => slot.pinned).length;
    layout[surface].push({
      kind: "custom",
      id: question.id,
      pinned: surface === pinOn && pinned < SUGGESTION_LIMITS.pinned_max,
    });
  }
}
