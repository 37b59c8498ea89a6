import type { ProjectDetail } from "@rurove/api-client/resources/projects";
import { useState } from "react";
import { useTranslations } from "../../messages";
import { type FloatingNotice, FloatingNotices } from "../../ui";

interface FolderNoticeProps {
  folder: ProjectDetail;
  /** It stays on screen only for what was typed there. */
  isGone: boolean;
}

/** What others have taken from the member while he had the folder open: the folder, or the right to change it. */
export function FolderNotice({ folder: { my_role, members }, isGone }: FolderNoticeProps) {
  const t = useTranslations("common.projects");
  const isOwner = my_role === "owner";
  const [wasOwner, setWasOwner] = useState(isOwner);
  if (isOwner && !wasOwner) setWasOwner(true);
  const [closed, setClosed] = useState<string | null>(null);
  const owner = members.find(({ is_owner }) => is_owner);

  const notices: FloatingNotice[] = [];
  if (isGone) notices.push({ kind: "gone", tone: "warn", text: t("gone") });
  else if (wasOwner && !isOwner && owner)
    notices.push({
      kind: owner.user_id,
      tone: "info",
      text: t("ownerChanged", { name: owner.display_name }),
    });
  return <FloatingNotices notices={notices.filter(({ kind }) => kind !== closed)} onClose={setClosed} />;
}
