import type { MinutesTemplate } from "@rurove/api-client/resources/templates";
import { createKeptEntry } from "../../kept-here/create-kept-entry";
import type { KeptText } from "../../saving/create-saving";
import { getApiClient } from "../../service/registry";
import { createTemplateSaving, type TemplateSaving } from "./create-template-saving";
import { isSameTemplateText, type TemplateText, templateTextOf } from "./template-text";

const keptTemplate = () => createKeptEntry<KeptText<TemplateText>>(getApiClient(), "template");

const begin = (template: MinutesTemplate | null, known: readonly MinutesTemplate[]) =>
  createTemplateSaving({
    client: getApiClient(),
    template,
    known,
    kept: keptTemplate().of(template?.id ?? null),
  });

/** A template of the member's own, with the words that an earlier page has left of it. */
export async function editTemplate(
  template: MinutesTemplate,
  mine: readonly MinutesTemplate[],
): Promise<TemplateSaving> {
  const saving = begin(template, mine);
  await saving.resume();
  return saving;
}

export function newTemplate(text: TemplateText, mine: readonly MinutesTemplate[]): TemplateSaving {
  const saving = begin(null, mine);
  saving.type(() => text);
  return saving;
}

/** What was being typed when a page ended: a crash or a lost session costs nobody a word. */
export async function interruptedTemplate(mine: readonly MinutesTemplate[]): Promise<TemplateSaving | null> {
  const left = await keptTemplate().find();
  if (!left) return null;
  const { text, from, unanswered } = left.draft;
  const isStored = (template: MinutesTemplate) =>
    template.id === left.id ||
    (left.id === null &&
      // Made by its first save, or by one whose answer nobody has heard
      [from, ...unanswered].some((known) => isSameTemplateText(known, templateTextOf(template))));
  const stored = mine.find(isStored);
  if (!stored) return newTemplate(text, mine);
  const saving = begin(stored, mine);
  if (left.id === null) saving.type(() => text);
  else await saving.resume();
  return saving;
}
