import type { AssistantSurface } from "@rurove/api-client/resources/assistant";
import {
  type AssistantSuggestions,
  addAssistantSuggestion,
  listAssistantSuggestions,
  type SuggestionDraft,
  updateAssistantSuggestion,
} from "@rurove/api-client/resources/assistant-suggestions";
import { createKeptEntry } from "../../kept-here/create-kept-entry";
import { wordsNow } from "../../saving/change-texts";
import { createSaving, type Saving } from "../../saving/create-saving";
import { inTurn } from "../../saving/send-change";
import { underWay } from "../../saving/under-way";
import { changedTo } from "../../service/changed";
import { getApiClient } from "../../service/registry";
import { SUGGESTIONS } from "./create-suggestion-order";
import { KEPT_SUGGESTION } from "./kept-suggestion";

/** Without an id until the service has it */
export type OwnSuggestion = SuggestionDraft & { id: string | null };

/** One of the member's own questions while it is written */
export type SuggestionSaving = Saving<OwnSuggestion, SuggestionDraft>;

/** Closed while it was being saved */
const LEFT_SUGGESTION = "assistant suggestion";

const keptSuggestion = () => createKeptEntry(getApiClient(), KEPT_SUGGESTION);

const takeBack = (isWanted: (state: ReturnType<SuggestionSaving["getState"]>) => boolean) =>
  underWay().takeBack<SuggestionSaving>(LEFT_SUGGESTION, (saving) => isWanted(saving.getState()));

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
  if (underWay().isUnderWay(LEFT_SUGGESTION)) return null;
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
  const known = new Set(custom.map(({ id }) => id));
  const take = (all: AssistantSuggestions): AssistantSuggestions => {
    changedTo(all, listAssistantSuggestions);
    return all;
  };
  const saving: SuggestionSaving = createSaving<OwnSuggestion, SuggestionDraft>(
    {
      async read(client) {
        const all = take(await listAssistantSuggestions(client));
        const isIt = ({ id }: { id: string }) => (suggestion.id ? id === suggestion.id : !known.has(id));
        return all.custom.find(isIt) ?? suggestion;
      },
      async save(text, { id }, client) {
        const all = await inTurn(SUGGESTIONS, () =>
          id ? updateAssistantSuggestion(client, id, text) : addAssistantSuggestion(client, text, surface),
        );
        take(all);
        return { ...text, id: id ?? all.custom.find((own) => !known.has(own.id))?.id ?? null };
      },
      texts({ label }) {
        const t = wordsNow("settings");
        const name = label.trim();
        return {
          done: t("templateScreens.saved", { name }),
          failed: t("navigation.notSaved", { name, section: t("personalLabels.assistant") }),
        };
      },
      editor: () => ({ kind: LEFT_SUGGESTION, saving }),
      textOf,
      isSame,
      // Nobody but the member writes them: what he typed last holds.
      join: (_from, mine) => mine,
      isReady: ({ label, question }) => hasVisibleText(label) && hasVisibleText(question),
    },
    suggestion,
    kept,
  );
  return saving;
}

export const hasVisibleText = (text: string): boolean => /[^\p{Z}\p{C}]/u.test(text);
