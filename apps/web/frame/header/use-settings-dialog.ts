import type { AssistantSurface } from "@rurove/api-client/resources/assistant";
import { listMinutesTemplates, listMyTemplates } from "@rurove/api-client/resources/templates";
import { useEffect, useMemo, useState } from "react";
import {
  ASSISTANT_SETTINGS_EVENT,
  CONNECTOR_SETTINGS_EVENT,
  QUOTA_SETTINGS_EVENT,
  SETTINGS_CLOSE_EVENT,
  SETTINGS_OPEN_EVENT,
  TEMPLATE_SETTINGS_EVENT,
} from "../../lib/settings-events";
import { changed } from "../../service/changed";
import type { SettingsSection } from "../../settings/section-keys";

interface SettingsState {
  open: boolean;
  initialSection?: SettingsSection;
  assistantSurface: AssistantSurface;
}

const SECTION_BY_EVENT: Readonly<Record<string, SettingsSection | undefined>> = {
  [SETTINGS_OPEN_EVENT]: undefined,
  [CONNECTOR_SETTINGS_EVENT]: "connectors",
  [ASSISTANT_SETTINGS_EVENT]: "assistant",
  [QUOTA_SETTINGS_EVENT]: "quota",
  [TEMPLATE_SETTINGS_EVENT]: "templates",
};

/** The settings dialog's state, which any screen may change by a window event. */
export function useSettingsDialog() {
  const [state, setState] = useState<SettingsState>({ open: false, assistantSurface: "review" });

  const actions = useMemo(() => {
    const close = () => setState((current) => ({ ...current, open: false }));
    return {
      close,
      openSettings: (initialSection?: SettingsSection, assistantSurface: AssistantSurface = "review") =>
        setState({ open: true, initialSection, assistantSurface }),
      /** For the dialog itself */
      onClose: () => {
        close();
        // Wherever one chooses between templates, there may be others now.
        changed(listMinutesTemplates);
        changed(listMyTemplates);
      },
    };
  }, []);

  useEffect(() => {
    const listeners = new AbortController();
    const { signal } = listeners;
    const openFor = (event: Event) =>
      actions.openSettings(
        SECTION_BY_EVENT[event.type],
        (event as CustomEvent<AssistantSurface | null>).detail ?? undefined,
      );
    for (const name of Object.keys(SECTION_BY_EVENT)) window.addEventListener(name, openFor, { signal });
    window.addEventListener(SETTINGS_CLOSE_EVENT, actions.close, { signal });
    return () => listeners.abort();
  }, [actions]);

  const { openSettings, onClose } = actions;
  return { openSettings, dialogProps: { ...state, onClose } };
}
