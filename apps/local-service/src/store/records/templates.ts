export const PRESETS = ["standard", "recurring_progress", "sales_meeting", "decision_approval"] as const;
export type Preset = (typeof PRESETS)[number];

export type TemplateKey = { personal_template_id: string } | { preset: Preset };

export interface MinutesTemplate {
  id: string;
  /** Of the request that has made it */
  request_id?: string;
  /** Null for a template of the whole organisation. */
  member_id: string | null;
  org_id: string;
  name: string;
  preset: Preset;
  content: string;
  writing_guidance: string | null;
  updated_at: string;
}
