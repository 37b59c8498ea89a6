import type { ApiClient } from "@rurove/api-client/create-client";
import type { AssistantSurface } from "@rurove/api-client/resources/assistant";
import {
  type AssistantSuggestions,
  listAssistantSuggestions,
  type SuggestionSlot,
  setAssistantSuggestionLayout,
} from "@rurove/api-client/resources/assistant-suggestions";
import { ofSession } from "../../lib/of-session";
import { createStore } from "../../lib/store";
import { repeatUnanswered } from "../../saving/repeat-unanswered";
import { changed, changedTo } from "../../service/changed";

type Status = "idle" | "saving" | "saved" | "saveFailed";

interface OrderState {
  /** What the member has arranged and the service hasn't confirmed yet */
  wanted: Partial<Record<AssistantSurface, readonly SuggestionSlot[]>>;
  status: Status;
}

const changes = ofSession(() => ({ last: Promise.resolve() as Promise<unknown> }));

/** Each change answers with the whole record, so they reach the service one after another, whoever makes them. */
export function changeSuggestions(send: () => Promise<AssistantSuggestions>): Promise<AssistantSuggestions> {
  const own = changes();
  const change = own.last.then(send);
  own.last = change.catch(() => {});
  return change;
}

/** Order and switches, saved as soon as they are changed. What is shown follows the member, not the answers. */
export function createSuggestionOrder(client: ApiClient) {
  const store = createStore<OrderState>({ wanted: {}, status: "idle" });
  const unsaved = new Set<AssistantSurface>();
  let newest = 0;

  return {
    ...store,
    async arrange(surface: AssistantSurface, items: SuggestionSlot[]): Promise<void> {
      const turn = ++newest;
      store.set({ wanted: { ...store.getState().wanted, [surface]: items }, status: "saving" });
      const answer = await changeSuggestions(() =>
        repeatUnanswered(() => setAssistantSuggestionLayout(client, surface, items)),
      ).catch(() => null);
      if (answer) unsaved.delete(surface);
      else unsaved.add(surface);
      // The member has gone on meanwhile.
      if (turn !== newest) return;
      if (answer) changedTo(answer, listAssistantSuggestions);
      else changed(listAssistantSuggestions);
      store.set({ wanted: {}, status: unsaved.size > 0 ? "saveFailed" : "saved" });
      unsaved.clear();
    },
    /** There is something else to be told now. */
    rest: () => store.set({ status: "idle" }),
  };
}
