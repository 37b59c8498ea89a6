import type { ProjectDetail } from "@rurove/api-client/resources/projects";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { Button, Notice } from "../../ui";
import { AddMember } from "./add-member";
import { ChangeOwnerDialog } from "./change-owner-dialog";
import { MemberTable } from "./member-table";
import { PhoneMembers } from "./phone-members";
import { useFolderMembers } from "./use-folder-members";

interface FolderMembersProps {
  folder: ProjectDetail;
  /** Who was chosen for it already, or true */
  isChangingOwner: string | boolean;
  onChangingOwner: (isChanging: string | boolean) => void;
}

/** Who sees the folder's meetings. Its owner decides. */
export function FolderMembers({ folder, isChangingOwner, onChangingOwner }: FolderMembersProps) {
  const owner = useTranslations("orgAdmin.folderOwner");
  const change = useFolderMembers(folder);
  const isPhone = useIsPhone();
  const isOwner = folder.my_role === "owner";
  const failure = change.failure ?? change.candidatesFailure;
  return (
    <>
      {isPhone ? (
        <PhoneMembers folder={folder} change={change} onMakeOwner={onChangingOwner} />
      ) : (
        <>
          {isOwner && (
            <div className="flex items-start justify-between gap-4 px-6 pt-4">
              <AddMember change={change} />
              <Button type="button" size="sm" aria-haspopup="dialog" onClick={() => onChangingOwner(true)}>
                {owner("change")}
              </Button>
            </div>
          )}
          {failure && (
            <div className="px-6 pt-3">
              <Notice tone="warn" announce="alert">
                {failure}
              </Notice>
            </div>
          )}
          <MemberTable folder={folder} change={change} />
        </>
      )}
      {isOwner && isChangingOwner && (
        <ChangeOwnerDialog
          folder={folder}
          candidates={change.candidates}
          initial={typeof isChangingOwner === "string" ? isChangingOwner : ""}
          onClose={() => onChangingOwner(false)}
        />
      )}
    </>
  );
}
