import { listAssistantSuggestions } from "@rurove/api-client/resources/assistant-suggestions";
import { getRecordingPreference } from "@rurove/api-client/resources/member";
import { listMinutesTemplates, listMyTemplates } from "@rurove/api-client/resources/templates";
import {
  ASSISTANT_SUGGESTIONS_CHANGED_EVENT,
  RECORDING_PREFERENCE_CHANGED_EVENT,
  SETTINGS_CLOSED_EVENT,
} from "../lib/settings-events";
import { changed, changedTo } from "./changed";

const CHANGES: Readonly<Record<string, (event: Event) => void>> = {
  [ASSISTANT_SUGGESTIONS_CHANGED_EVENT]: () => changed(listAssistantSuggestions),
  [RECORDING_PREFERENCE_CHANGED_EVENT]: (event) =>
    changedTo((event as CustomEvent).detail, getRecordingPreference),
  [SETTINGS_CLOSED_EVENT]() {
    changed(listMinutesTemplates);
    changed(listMyTemplates);
  },
};

/** The settings announce by window event what the member has changed there. The answers on screen follow. */
export function hearAnnouncedChanges(): () => void {
  const listening = new AbortController();
  const { signal } = listening;
  for (const [name, hear] of Object.entries(CHANGES)) window.addEventListener(name, hear, { signal });
  return () => listening.abort();
}
