import { ASSISTANT_PRESETS, type AssistantSurface } from "@rurove/api-client/resources/assistant";
import type { AssistantSuggestions } from "@rurove/api-client/resources/assistant-suggestions";

/** A question that is asked with one press. */
export type StarterQuestion = { id: string; pinned: boolean } & (
  | { kind: "preset" }
  | { kind: "custom"; label: string; question: string }
);

const presetsOf = (surface: AssistantSurface): readonly string[] => ASSISTANT_PRESETS[surface];

/** What everybody is offered who has arranged nothing. */
export const usualStarters = (surface: AssistantSurface): StarterQuestion[] =>
  presetsOf(surface).map((id) => ({ kind: "preset", id, pinned: true }));

/** In the member's own order, without what belongs to the other screen or has been deleted. */
export const starterQuestions = (
  { layout, custom }: AssistantSuggestions,
  surface: AssistantSurface,
): StarterQuestion[] =>
  layout[surface].flatMap(({ kind, id, pinned }): StarterQuestion[] => {
    if (kind === "preset") return presetsOf(surface).includes(id) ? [{ kind, id, pinned }] : [];
    const own = custom.find((candidate) => candidate.id === id);
    return own ? [{ kind, id, pinned, label: own.label, question: own.question }] : [];
  });
