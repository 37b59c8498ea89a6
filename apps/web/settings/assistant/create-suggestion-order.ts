import type { AssistantSurface } from "@rurove/api-client/resources/assistant";
import {
  listAssistantSuggestions,
  type SuggestionSlot,
  setAssistantSuggestionLayout,
} from "@rurove/api-client/resources/assistant-suggestions";
import { createStore } from "../../lib/store";
import { changeOf, wordsNow } from "../../saving/change-texts";
import { sendChange } from "../../saving/send-change";
import { changed, changedTo } from "../../service/changed";

type Status = "idle" | "saving" | "saved" | "saveFailed";

interface OrderState {
  /** What the member has arranged and the service hasn't confirmed yet */
  wanted: Partial<Record<AssistantSurface, readonly SuggestionSlot[]>>;
  status: Status;
}

/** Each change answers with the whole record, so they reach the service one after another, whoever makes them. */
export const SUGGESTIONS = "assistant suggestions";

/** Order and switches, saved as soon as they are changed. What is shown follows the member, not the answers. */
export function createSuggestionOrder(isWaitedFor: () => boolean) {
  const store = createStore<OrderState>({ wanted: {}, status: "idle" });
  const unsaved = new Set<AssistantSurface>();
  let newest = 0;

  const arrange = async (surface: AssistantSurface, items: SuggestionSlot[]): Promise<void> => {
    const turn = ++newest;
    store.set({ wanted: { ...store.getState().wanted, [surface]: items }, status: "saving" });
    const answer = await sendChange(
      {
        of: SUGGESTIONS,
        texts: changeOf(wordsNow("settings.personalLabels")("assistant")),
        send: (client) => setAssistantSuggestionLayout(client, surface, items),
        ifLost: "again",
        again: () => arrange(surface, items),
      },
      isWaitedFor,
    ).catch(() => null);
    if (answer) unsaved.delete(surface);
    else unsaved.add(surface);
    // The member has gone on meanwhile.
    if (turn !== newest) return;
    if (answer) changedTo(answer, listAssistantSuggestions);
    else changed(listAssistantSuggestions);
    store.set({ wanted: {}, status: unsaved.size > 0 ? "saveFailed" : "saved" });
    unsaved.clear();
  };

  return {
    ...store,
    arrange,
    /** There is something else to be told now. */
    rest: () => store.set({ status: "idle" }),
  };
}
