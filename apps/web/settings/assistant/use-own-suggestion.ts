import type { AssistantSurface } from "@rurove/api-client/resources/assistant";
import {
  type AssistantSuggestions,
  addAssistantSuggestion,
  listAssistantSuggestions,
  type SuggestionDraft,
  updateAssistantSuggestion,
} from "@rurove/api-client/resources/assistant-suggestions";
import { useState } from "react";
import { createKeptDraft, type KeptDraft } from "../../kept-here/kept-draft";
import { useSelected } from "../../lib/store";
import { createSaving, type KeptText } from "../../saving/create-saving";
import { changedTo } from "../../service/changed";
import { getApiClient } from "../../service/registry";
import { useAtStake } from "../at-stake";
import { changeSuggestions } from "./create-suggestion-order";

/** Without an id until the service has it */
export type OwnSuggestion = SuggestionDraft & { id: string | null };

interface KeptSuggestion {
  suggestion: OwnSuggestion;
  kept: KeptText<SuggestionDraft>;
}

const keptSuggestion = (): KeptDraft<KeptSuggestion> =>
  createKeptDraft(getApiClient(), null, "assistant suggestion");

/** The one that was being written when the page ended. */
export const findUnfinished = async (): Promise<OwnSuggestion | undefined> =>
  (await keptSuggestion().read())?.suggestion;

const textOf = ({ label, question }: SuggestionDraft): SuggestionDraft => ({ label, question });
const isSame = (one: SuggestionDraft, other: SuggestionDraft): boolean =>
  one.label.trim() === other.label.trim() && one.question.trim() === other.question.trim();

/** One of the member's own questions while it is written. */
export function useOwnSuggestion(
  suggestion: OwnSuggestion,
  { custom }: AssistantSuggestions,
  surface: AssistantSurface,
) {
  const [saving] = useState(() => {
    const client = getApiClient();
    const known = new Set(custom.map(({ id }) => id));
    const draft = keptSuggestion();
    const take = (all: AssistantSuggestions): AssistantSuggestions => {
      changedTo(all, listAssistantSuggestions);
      return all;
    };
    return createSaving<OwnSuggestion, SuggestionDraft>(
      {
        async read() {
          const all = take(await listAssistantSuggestions(client));
          const isIt = ({ id }: { id: string }) => (suggestion.id ? id === suggestion.id : !known.has(id));
          return all.custom.find(isIt) ?? suggestion;
        },
        async save(text, { id }) {
          const all = await changeSuggestions(() =>
            id ? updateAssistantSuggestion(client, id, text) : addAssistantSuggestion(client, text, surface),
          );
          take(all);
          return { ...text, id: id ?? all.custom.find((own) => !known.has(own.id))?.id ?? null };
        },
        textOf,
        isSame,
        // Nobody but the member writes them: what he typed last holds.
        join: (_from, mine) => mine,
        isReady: ({ label, question }) => hasVisibleText(label) && hasVisibleText(question),
      },
      suggestion,
      {
        read: async () => (await draft.read())?.kept,
        write: (kept) => draft.write(kept && { suggestion, kept }),
      },
    );
  });
  const state = useSelected(saving, (current) => current);
  useAtStake(state.isSaving ? "busy" : state.hasChanges ? "unsaved" : null, saving.discard);
  return { ...saving, ...state };
}

export const hasVisibleText = (text: string): boolean => /[^\p{Z}\p{C}]/u.test(text);
