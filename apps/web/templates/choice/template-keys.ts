import {
  type MinutesTemplateCatalog,
  TEMPLATE_PRESETS,
  type TemplateKey,
  type TemplatePreset,
} from "@rurove/api-client/resources/templates";

/** No choice of one's own: what the folder or the organisation prefers holds. */
export const INHERIT_TEMPLATE_KEY = "inherit";

export const isPresetTemplateKind = (kind: unknown): kind is TemplatePreset =>
  TEMPLATE_PRESETS.includes(kind as TemplatePreset);

/** One text names any template that can be chosen: "personal:<id>" or "preset:<kind>". */
export const templateKeyText = (key: TemplateKey): string =>
  "preset" in key ? `preset:${key.preset}` : `personal:${key.personal_template_id}`;

/** What a request names the template by; null for a text that names none. */
export function readTemplateKey(text: string): TemplateKey | null {
  const [, origin, name = ""] = /^(personal|preset):(.+)$/s.exec(text) ?? [];
  if (origin === "personal") return { personal_template_id: name };
  return origin === "preset" && isPresetTemplateKind(name) ? { preset: name } : null;
}

/** The pair of fields in which the service keeps a choice; null while there is none. */
export function storedTemplateKey(personalId?: string | null, preset?: string | null): string | null {
  if (personalId) return templateKeyText({ personal_template_id: personalId });
  return isPresetTemplateKind(preset) ? templateKeyText({ preset }) : null;
}

export const favoriteTemplateKeys = ({
  favorites = [],
}: Pick<MinutesTemplateCatalog, "favorites">): string[] => favorites.map(templateKeyText);
