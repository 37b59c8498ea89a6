import type { AssistantSurface } from "@rurove/api-client/resources/assistant";
import {
  type AssistantSuggestions,
  addAssistantSuggestion,
  listAssistantSuggestions,
  type SuggestionDraft,
  updateAssistantSuggestion,
} from "@rurove/api-client/resources/assistant-suggestions";
import { createKeptEntry } from "../../kept-here/create-kept-entry";
import { createSaving, type Saving } from "../../saving/create-saving";
import { leftSaves } from "../../saving/left-saves";
import { changedTo } from "../../service/changed";
import { getApiClient } from "../../service/registry";
import { changeSuggestions } from "./create-suggestion-order";
import { KEPT_SUGGESTION } from "./kept-suggestion";

/** Without an id until the service has it */
export type OwnSuggestion = SuggestionDraft & { id: string | null };

/** One of the member's own questions while it is written */
export type SuggestionSaving = Saving<OwnSuggestion, SuggestionDraft>;

/** Closed while it was being saved */
export const LEFT_SUGGESTION = "assistant suggestion";

const keptSuggestion = () => createKeptEntry(getApiClient(), KEPT_SUGGESTION);

const takeBack = (isWanted: (state: ReturnType<SuggestionSaving["getState"]>) => boolean) =>
  leftSaves().takeBack<SuggestionSaving>(LEFT_SUGGESTION, (saving) => isWanted(saving.getState()));

export const editSuggestion = (
  suggestion: OwnSuggestion,
  all: AssistantSuggestions,
  surface: AssistantSurface,
): SuggestionSaving =>
  takeBack(({ stored, isSaving }) =>
    // Another new one can be written while the last is on its way.
    suggestion.id ? stored.id === suggestion.id : stored.id === null && !isSaving,
  ) ?? begin(suggestion, all, surface);

/** What could not be saved after its form was closed, or was being written when the page ended. */
export async function interruptedSuggestion(
  all: AssistantSuggestions,
  surface: AssistantSurface,
): Promise<SuggestionSaving | null> {
  const failed = takeBack(({ isSaving }) => !isSaving);
  if (failed) return failed;
  // Its words are kept here, too, but will soon be with the service.
  if (leftSaves().isUnderWay(LEFT_SUGGESTION)) return null;
  const left = await keptSuggestion().find();
  return left ? begin({ id: left.id, ...left.draft.from }, all, surface, left.kept) : null;
}

const textOf = ({ label, question }: SuggestionDraft): SuggestionDraft => ({ label, question });
const isSame = (one: SuggestionDraft, other: SuggestionDraft): boolean =>
  one.label.trim() === other.label.trim() && one.question.trim() === other.question.trim();

function begin(
  suggestion: OwnSuggestion,
  { custom }: AssistantSuggestions,
  surface: AssistantSurface,
  kept = keptSuggestion().of(suggestion.id),
): SuggestionSaving {
  const client = getApiClient();
  const known = new Set(custom.map(({ id }) => id));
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
    kept,
  );
}

export const hasVisibleText = (text: string): boolean => /[^\p{Z}\p{C}]/u.test(text);
