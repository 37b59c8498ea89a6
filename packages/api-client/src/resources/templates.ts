import { apiPath, withQuery } from "../api-path";
import type { ApiClient, AskingClient } from "../create-client";

export const TEMPLATE_NAME_MAX_LENGTH = 100;
/** In UTF-16 code units, as fields count */
export const WRITING_GUIDANCE_MAX_LENGTH = 2000;
/** Of a file with minutes that a template is made from */
export const TEMPLATE_NOTES_MAX_BYTES = 10 * 1024 * 1024;
export const TEMPLATE_LAYOUT_LIMITS = {
  sections: 40,
  blocks: 200,
  metadata: 20,
  columns: 20,
  labelLength: 200,
} as const;

export const TEMPLATE_PRESETS = [
  "standard",
  "recurring_progress",
  "sales_meeting",
  "decision_approval",
] as const;
export type TemplatePreset = (typeof TEMPLATE_PRESETS)[number];

export interface MinutesTemplate {
  id: string;
  name: string;
  preset: TemplatePreset;
  content: string;
  writing_guidance: string | null;
  updated_at: string;
}

/** `personal_template_id` names the member's own templates and the organisation's. */
export type TemplateKey = { personal_template_id: string } | { preset: TemplatePreset };

export interface MinutesTemplateCatalog {
  presets: { key: TemplatePreset; revision: string; content: string }[];
  defaults: {
    /** Both null: the member follows the folder and the organisation. */
    user: { personal_template_id: string | null; preset: TemplatePreset | null };
    org: TemplatePreset;
    org_template_id: string | null;
    folder?: TemplatePreset | null;
    folder_template_id?: string | null;
    effective: TemplatePreset;
    effective_source: "user" | "folder" | "org";
    effective_personal_template_id: string | null;
  };
  org_templates: MinutesTemplate[];
  favorites: TemplateKey[];
  last_used: TemplateKey | null;
  permissions: { can_manage_folder?: boolean };
}

export interface TemplateChanges {
  name: string;
  content: string;
  writing_guidance?: string | null;
}

export interface TemplateFromNotes {
  owner: "org" | "me";
  file: File;
  expectedRevision: string;
  requestId: string;
}

export const listMyTemplates = (client: AskingClient) =>
  client.get<MinutesTemplate[]>(apiPath`templates/minutes/me`);

/** Repeated under the same `request_id` it makes no second one; with other words it is refused with a conflict. */
export const createMyTemplate = (
  client: ApiClient,
  template: TemplateChanges & { preset: TemplatePreset; request_id: string },
) => client.post<MinutesTemplate>(apiPath`templates/minutes/me`, template);

/** The answer may carry another id. */
export const updateMyTemplate = (client: ApiClient, id: string, changes: TemplateChanges) =>
  client.put<MinutesTemplate>(apiPath`templates/minutes/me/${id}`, changes);

export async function deleteMyTemplate(client: ApiClient, id: string): Promise<void> {
  await client.delete(apiPath`templates/minutes/me/${id}`);
}

export const setTemplateFavorite = (client: ApiClient, template: TemplateKey, favorite: boolean) =>
  client.put<{ favorites: TemplateKey[] }>(apiPath`templates/minutes/favorites`, { ...template, favorite });

/** Without a template the member follows the folder and the organisation again. */
export const setMyDefaultTemplate = (client: ApiClient, template?: TemplateKey) =>
  client.patch<MinutesTemplateCatalog>(apiPath`templates/minutes/me/default`, template ?? {});

export const getDraftFromNotesCapability = (client: AskingClient) =>
  client.get<{ enabled: boolean; reason: string | null }>(apiPath`templates/minutes/from-notes-capability`);

export function draftTemplateFromNotes(client: AskingClient, notes: TemplateFromNotes) {
  const form = new FormData();
  form.append("file", notes.file);
  form.append("expected_revision", notes.expectedRevision);
  form.append("request_id", notes.requestId);
  const library = notes.owner === "org" ? "org/library" : "me/standard";
  return client.ask<{ content: string }>(`${apiPath`templates/minutes`}/${library}/draft-from-notes`, form, {
    timeoutMs: 120_000,
  });
}

export const listMinutesTemplates = (
  client: AskingClient,
  query: { project_id?: string; preview_locale?: string } = {},
) => client.get<MinutesTemplateCatalog>(withQuery(apiPath`templates/minutes`, { ...query }));

/** Null lets the folder follow the organisation. */
export const setFolderDefaultTemplate = (
  client: ApiClient,
  id: string,
  choice: TemplatePreset | { template_id: string } | null,
) =>
  client.patch<MinutesTemplateCatalog>(
    apiPath`templates/minutes/folders/${id}/default`,
    typeof choice === "object" ? { preset: null, ...choice } : { preset: choice },
  );
