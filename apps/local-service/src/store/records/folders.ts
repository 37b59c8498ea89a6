import type { FolderColor } from "@rurove/api-client/resources/projects";
import type { TemplateKey } from "./templates";

export interface Folder {
  id: string;
  org_id: string;
  name: string;
  kind: "personal" | "shared";
  color: FolderColor | null;
  /** Background that new meetings start with. */
  default_context: string | null;
  default_template: TemplateKey | null;
  owner_id: string;
  /** User ids in the order of joining, the owner's included. */
  member_ids: string[];
  /** Such a folder can no longer be deleted, not even when its meetings have moved away. */
  has_held_meetings: boolean;
  created_by: string;
  created_at: string;
}
