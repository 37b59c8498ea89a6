import type { ProjectMember } from "@rurove/api-client/resources/projects";
import { useTranslations } from "../../messages";
import { Badge } from "../../ui";

export function RoleBadge({ member: { is_owner } }: { member: ProjectMember }) {
  const t = useTranslations("common.projects.role");
  return <Badge tone={is_owner ? "brand" : "neutral"}>{t(is_owner ? "owner" : "member")}</Badge>;
}
