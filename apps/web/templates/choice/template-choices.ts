import type {
  MinutesTemplate,
  MinutesTemplateCatalog,
  TemplatePreset,
} from "@rurove/api-client/resources/templates";
import { templateSections } from "../format/template-sections";
import { storedTemplateKey, templateKeyText } from "./template-keys";

export interface TemplateChoice {
  key: string;
  name: string;
  origin: "mine" | "company" | "rurove";
  content: string;
  sections: readonly string[];
}

interface TemplateDefault {
  key: string;
  source: "user" | "lastUsed" | "folder" | "org";
}

const CARDS_IN_ROW = 4;

/** All templates that minutes can be made with: the member's own, the organisation's, then the built-in ones. */
export function templateChoices(
  { org_templates = [], presets }: MinutesTemplateCatalog,
  mine: readonly MinutesTemplate[],
  presetName: (preset: TemplatePreset) => string,
): TemplateChoice[] {
  const choice = (key: string, name: string, origin: TemplateChoice["origin"], content: string) => ({
    key,
    name,
    origin,
    content,
    sections: templateSections(content).flatMap(({ title }) => title || []),
  });
  const stored = (origin: TemplateChoice["origin"]) => (template: MinutesTemplate) =>
    choice(templateKeyText({ personal_template_id: template.id }), template.name, origin, template.content);
  return [
    ...mine.map(stored("mine")),
    ...org_templates.map(stored("company")),
    ...presets.map(({ key, content }) =>
      choice(templateKeyText({ preset: key }), presetName(key), "rurove", content),
    ),
  ];
}

/** The template that a member most probably wants, and whose wish that is. One that has been deleted is passed over. */
export function preselectedTemplate(
  { defaults, last_used }: MinutesTemplateCatalog,
  choices: readonly TemplateChoice[],
): TemplateDefault | null {
  const wishes = [
    { source: "user", key: storedTemplateKey(defaults.user.personal_template_id, defaults.user.preset) },
    { source: "lastUsed", key: last_used && templateKeyText(last_used) },
    { source: "folder", key: storedTemplateKey(defaults.folder_template_id, defaults.folder) },
    { source: "org", key: storedTemplateKey(defaults.org_template_id, defaults.org) },
  ] as const;
  const wish = wishes.find(({ key }) => choices.some((choice) => choice.key === key));
  return wish?.key ? { source: wish.source, key: wish.key } : null;
}

/** The few that are offered at once. What was picked elsewhere takes the last place. */
export function templateRow(
  choices: readonly TemplateChoice[],
  preselected: string | null,
  favorites: readonly string[],
  picked: string | null,
): TemplateChoice[] {
  const presets = choices.filter(({ origin }) => origin === "rurove").map(({ key }) => key);
  const keys = new Set([preselected, ...favorites, ...presets]);
  const row = [...keys].flatMap((key) => choices.find((choice) => choice.key === key) ?? []);
  const shown = row.slice(0, CARDS_IN_ROW);
  const chosen = choices.find(({ key }) => key === picked);
  if (!chosen || shown.includes(chosen)) return shown;
  return [...shown.slice(0, CARDS_IN_ROW - 1), chosen];
}
