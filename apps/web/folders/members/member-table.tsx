import type { ProjectDetail } from "@rurove/api-client/resources/projects";
import { useState } from "react";
import { useTranslations } from "../../messages";
import { Button, SimpleTable, SimpleTableCell, SimpleTableHeaderCell, SimpleTableRow } from "../../ui";
import { RoleBadge } from "./role-badge";
import type { FolderMembersChange } from "./use-folder-members";

interface MemberTableProps {
  folder: ProjectDetail;
  change: FolderMembersChange;
}

export function MemberTable({ folder, change: { isBusy, remove } }: MemberTableProps) {
  const t = useTranslations("common.projects");
  const isOwner = folder.my_role === "owner";
  const [asked, setAsked] = useState<string | null>(null);
  return (
    <SimpleTable className="mt-3">
      <thead>
        <tr>
          <SimpleTableHeaderCell scope="col">{t("columnName")}</SimpleTableHeaderCell>
          <SimpleTableHeaderCell scope="col">{t("columnEmail")}</SimpleTableHeaderCell>
          <SimpleTableHeaderCell scope="col">{t("columnRole")}</SimpleTableHeaderCell>
          {isOwner && (
            <SimpleTableHeaderCell scope="col">
              <span className="sr-only">{t("columnActions")}</span>
            </SimpleTableHeaderCell>
          )}
        </tr>
      </thead>
      <tbody className="divide-y divide-ink-200">
        {folder.members.map((member) => (
          <SimpleTableRow key={member.user_id}>
            <SimpleTableCell className="font-medium">{member.display_name}</SimpleTableCell>
            <SimpleTableCell>
              <span className="mono text-ink-600 text-xs">{member.email}</span>
            </SimpleTableCell>
            <SimpleTableCell>
              <RoleBadge member={member} />
            </SimpleTableCell>
            {isOwner && (
              <SimpleTableCell className="text-right">
                {asked === member.user_id ? (
                  <span className="flex flex-wrap items-center justify-end gap-x-2 gap-y-1">
                    <span className="phrase text-xs">{t("removeConfirm")}</span>
                    <Button
                      type="button"
                      variant="danger"
                      size="sm"
                      busy={isBusy}
                      onClick={async () => (await remove(member)) && setAsked(null)}
                    >
                      {t("removeSubmit")}
                    </Button>
                    <Button
                      type="button"
                      size="sm"
                      // It takes the place of the button that was pressed.
                      autoFocus
                      disabled={isBusy}
                      onClick={() => setAsked(null)}
                    >
                      {t("cancel")}
                    </Button>
                  </span>
                ) : (
                  !member.is_owner && (
                    <Button
                      type="button"
                      variant="ghost"
                      size="sm"
                      className="-mr-2"
                      aria-label={`${member.display_name}: ${t("remove")}`}
                      onClick={() => setAsked(member.user_id)}
                    >
                      {t("remove")}
                    </Button>
                  )
                )}
              </SimpleTableCell>
            )}
          </SimpleTableRow>
        ))}
      </tbody>
    </SimpleTable>
  );
}
