import type { Meeting } from "../../store/records/meetings";
import type { DraftSettings } from "../../store/records/minutes";
import type { Member } from "../../store/records/people";
import type { TemplateKey } from "../../store/records/templates";
import type { Store } from "../../store/store";
import { PRESET_OUTLINES } from "./preset-outlines";

export type TemplateChoice = Pick<DraftSettings, "preset" | "personal_template_id">;

const choiceOf = (store: Store, key: TemplateKey): TemplateChoice | null => {
  if ("preset" in key) return { preset: key.preset, personal_template_id: null };
  const template = store.templates.get(key.personal_template_id);
  return template ? { preset: template.preset, personal_template_id: template.id } : null;
};

/** The template that a meeting's minutes start with: the member's own, the one used last here, the folder's, the organisation's. */
export const preselectedTemplate = (
  store: Store,
  member: Member,
  { project_id }: Meeting,
): TemplateChoice => {
  const keys = [
    member.default_template,
    member.last_template[project_id],
    store.folders.get(project_id)?.default_template,
    store.organisations.get(member.org_id)?.default_template,
  ];
  for (const key of keys) {
    const choice = key && choiceOf(store, key);
    if (choice) return choice;
  }
  return { preset: "standard", personal_template_id: null };
};

/** Whether the member may use the template: an own one, or one of the organisation. */
export const isOwnTemplate = (store: Store, { id, org_id }: Member, templateId: string): boolean => {
  const template = store.templates.get(templateId);
  return template !== undefined && template.org_id === org_id && [id, null].includes(template.member_id);
};

export const templateKey = ({ preset, personal_template_id }: TemplateChoice): TemplateKey =>
  personal_template_id ? { personal_template_id } : { preset: preset ?? "standard" };

/** The text of the template; one deleted meanwhile gives way to the preset it was made from. */
export const templateContent = (store: Store, { preset, personal_template_id }: TemplateChoice): string =>
  (personal_template_id && store.templates.get(personal_template_id)?.content) ||
  PRESET_OUTLINES[preset ?? "standard"];
