import type { AssistantSurface } from "@rurove/api-client/resources/assistant";

/** Any screen may open the settings dialog, which the header owns. */
export const SETTINGS_OPEN_EVENT = "meeting:settings-open";
export const SETTINGS_CLOSE_EVENT = "meeting:settings-close";
/** The detail is the surface whose suggestions are edited. */
export const ASSISTANT_SETTINGS_EVENT = "meeting:assistant-settings";
export const QUOTA_SETTINGS_EVENT = "meeting:quota-settings";
export const TEMPLATE_SETTINGS_EVENT = "meeting:template-settings";
export const CONNECTOR_SETTINGS_EVENT = "meeting:connector-settings";

export const openAssistantSettings = (surface: AssistantSurface) =>
  window.dispatchEvent(new CustomEvent(ASSISTANT_SETTINGS_EVENT, { detail: surface }));

export const openQuotaSettings = () => window.dispatchEvent(new Event(QUOTA_SETTINGS_EVENT));

export const openTemplateSettings = () => window.dispatchEvent(new Event(TEMPLATE_SETTINGS_EVENT));
