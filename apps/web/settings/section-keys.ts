/** In the order of the rail. */
export const SETTINGS_SECTIONS = [
  "general",
  "templates",
  "glossary",
  "assistant",
  "connectors",
  "quota",
] as const;
export type SettingsSection = (typeof SETTINGS_SECTIONS)[number];

export const DEFAULT_SECTION: SettingsSection = "templates";
