import type {
  MinutesTemplate,
  MinutesTemplateCatalog,
  TemplatePreset,
} from "@rurove/api-client/resources/templates";
import { storedTemplateKey, templateKeyText } from "../choice/template-keys";

/** One template that can be chosen */
export interface TemplateCard {
  key: string;
  origin: "mine" | "org" | "rurove";
  name: string;
  content: string;
  writingGuidance: string;
  preset: TemplatePreset;
  /** Missing for those that come with the application */
  template?: MinutesTemplate;
}

/** The member's own templates, the organisation's, then the built-in ones. */
export function templateCards(
  { org_templates = [], presets }: MinutesTemplateCatalog,
  mine: readonly MinutesTemplate[],
  presetName: (preset: TemplatePreset) => string,
): TemplateCard[] {
  const stored = (origin: "mine" | "org") => (template: MinutesTemplate) => ({
    key: templateKeyText({ personal_template_id: template.id }),
    origin,
    name: template.name,
    content: template.content,
    writingGuidance: template.writing_guidance ?? "",
    // What the organisation has made of another one is no longer a member of that family.
    preset: origin === "mine" ? template.preset : ("standard" as const),
    template,
  });
  return [
    ...mine.map(stored("mine")),
    ...org_templates.map(stored("org")),
    ...presets.map(({ key, content }) => ({
      key: templateKeyText({ preset: key }),
      origin: "rurove" as const,
      name: presetName(key),
      content,
      writingGuidance: "",
      preset: key,
    })),
  ];
}

/** The template that follows the organisation's default now */
export const inheritedCard = (
  { defaults }: MinutesTemplateCatalog,
  cards: readonly TemplateCard[],
): TemplateCard | undefined =>
  cards.find(({ key }) => key === storedTemplateKey(defaults.org_template_id, defaults.org));

/** Own templates that are shown while the others are folded away */
const SHOWN_OWN = 5;

export const initiallyKept = (mine: readonly MinutesTemplate[]): string[] =>
  mine.slice(0, SHOWN_OWN).map(({ id }) => templateKeyText({ personal_template_id: id }));

/** Folds away own templates that nobody uses; a single one wouldn't be worth the press. */
export function foldedCards(cards: readonly TemplateCard[], kept: readonly string[]): TemplateCard[] {
  const folded = cards.filter(({ key, origin }) => origin === "mine" && !kept.includes(key));
  return folded.length > 1 ? folded : [];
}
