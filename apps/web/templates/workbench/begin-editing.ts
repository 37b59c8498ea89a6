import type { MinutesTemplate } from "@rurove/api-client/resources/templates";
import { createKeptEntry } from "../../kept-here/create-kept-entry";
import { underWay } from "../../saving/under-way";
import { getApiClient } from "../../service/registry";
import { createTemplateSaving, LEFT_TEMPLATE, type TemplateSaving } from "./create-template-saving";
import { KEPT_TEMPLATE } from "./kept-template";
import { isSameTemplateText, type TemplateText, templateTextOf } from "./template-text";

const keptTemplate = () => createKeptEntry(getApiClient(), KEPT_TEMPLATE);

const begin = (
  template: MinutesTemplate | null,
  known: readonly MinutesTemplate[],
  kept = keptTemplate().of(template?.id ?? null),
) => createTemplateSaving({ template, known, kept });

const takeBack = (isWanted?: (saving: TemplateSaving) => boolean) =>
  underWay().takeBack<TemplateSaving>(LEFT_TEMPLATE, isWanted);

/** A template of the member's own, with the words that an earlier page has left of it. */
export async function editTemplate(
  template: MinutesTemplate,
  mine: readonly MinutesTemplate[],
): Promise<TemplateSaving> {
  const left = takeBack((saving) => saving.getState().stored?.id === template.id);
  if (left) return left;
  const saving = begin(template, mine);
  await saving.resume();
  return saving;
}

export function newTemplate(text: TemplateText, mine: readonly MinutesTemplate[]): TemplateSaving {
  const saving = begin(null, mine);
  saving.type(() => text);
  return saving;
}

/**
 * What could not be saved after its editor was closed, or was being typed when a page ended: a crash or a lost session
 * costs nobody a word.
 */
export async function interruptedTemplate(mine: readonly MinutesTemplate[]): Promise<TemplateSaving | null> {
  const failed = takeBack((saving) => !saving.getState().isSaving);
  if (failed) return failed;
  // Its words are kept here, too, but will soon be with the service.
  if (underWay().isUnderWay(LEFT_TEMPLATE)) return null;
  const left = await keptTemplate().find();
  if (!left) return null;
  const { text, from, unanswered } = left.draft;
  const isStored = (template: MinutesTemplate) =>
    template.id === left.id ||
    (left.id === null &&
      // Made by its first save, or by one whose answer nobody has heard
      [from, ...unanswered].some((known) => isSameTemplateText(known, templateTextOf(template))));
  const stored = mine.find(isStored);
  const saving = begin(stored ?? null, mine, left.kept);
  if (stored && left.id !== null) await saving.resume();
  else saving.type(() => text);
  return saving;
}
