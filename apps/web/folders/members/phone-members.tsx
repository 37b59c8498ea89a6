import type { ProjectDetail, ProjectMember } from "@rurove/api-client/resources/projects";
import { useRef, useState } from "react";
import { MoreIcon, PersonIcon, PlusIcon, TrashIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { BottomSheet, Button, ConfirmDialog, IconButton, MenuRow, MenuSeparator, Notice } from "../../ui";
import { AddMemberSheet } from "./add-member-sheet";
import { RoleBadge } from "./role-badge";
import type { FolderMembersChange } from "./use-folder-members";

interface PhoneMembersProps {
  folder: ProjectDetail;
  change: FolderMembersChange;
  onMakeOwner: (userId: string) => void;
}

type OpenSheet = { kind: "add" } | { kind: "menu" | "remove"; member: ProjectMember };

export function PhoneMembers({ folder, change, onMakeOwner }: PhoneMembersProps) {
  const t = useTranslations("common.projects");
  const sessions = useTranslations("common.sessions");
  const [sheet, setSheet] = useState<OpenSheet | null>(null);
  const opener = useRef<HTMLElement>(null);
  const list = useRef<HTMLUListElement>(null);
  const isOwner = folder.my_role === "owner";
  const close = () => setSheet(null);
  /** What went wrong before isn't said in there. */
  const open = (next: OpenSheet) => {
    change.forgetFailure();
    setSheet(next);
  };
  const remove = async (member: ProjectMember) => {
    if (!(await change.remove(member))) return;
    // The row's button has gone with its member.
    opener.current = list.current;
    close();
  };
  return (
    <>
      {change.failure && !sheet && (
        <div className="px-4 pt-3">
          <Notice tone="warn" announce="alert">
            {change.failure}
          </Notice>
        </div>
      )}
      <ul ref={list} tabIndex={-1} className="outline-none">
        {folder.members.map((member) => (
          <li
            key={member.user_id}
            className="ml-4 flex min-h-16 items-center gap-2 border-ink-200 border-t pr-1.5 first:border-t-0"
          >
            <div className="min-w-0 flex-1 py-2">
              <p className="flex flex-wrap items-center gap-x-2 gap-y-0.5">
                <b className="wrap-anywhere font-medium text-[0.9375rem] leading-[1.45]">
                  {member.display_name}
                </b>
                <RoleBadge member={member} />
              </p>
              <p className="mono wrap-anywhere text-ink-600 text-xs">{member.email}</p>
            </div>
            {isOwner && !member.is_owner && (
              <IconButton
                label={sessions("menuLabel", { title: member.display_name })}
                size="lg"
                className="rounded-full text-ink-500"
                aria-haspopup="dialog"
                onClick={(event) => {
                  opener.current = event.currentTarget;
                  open({ kind: "menu", member });
                }}
              >
                <MoreIcon size={20} />
              </IconButton>
            )}
          </li>
        ))}
      </ul>
      {isOwner && (
        <div className="border-ink-200 border-t px-4 pt-3 pb-4">
          <Button
            type="button"
            size="lg"
            className="min-h-touch w-full"
            aria-haspopup="dialog"
            onClick={(event) => {
              opener.current = event.currentTarget;
              open({ kind: "add" });
            }}
          >
            <PlusIcon />
            {t("addMember")}
          </Button>
        </div>
      )}
      {sheet?.kind === "menu" && (
        <BottomSheet
          title={sheet.member.display_name}
          subtitle={sheet.member.email}
          closeLabel={sessions("closeDialog")}
          onClose={close}
          returnFocus={opener.current}
        >
          <MenuRow
            lead={<PersonIcon />}
            className="min-h-touch"
            onClick={() => {
              close();
              onMakeOwner(sheet.member.user_id);
            }}
          >
            {t("phone.makeOwner")}
          </MenuRow>
          <MenuSeparator />
          <MenuRow
            lead={<TrashIcon />}
            danger
            className="min-h-touch"
            onClick={() => open({ ...sheet, kind: "remove" })}
          >
            {t("remove")}
          </MenuRow>
        </BottomSheet>
      )}
      {sheet?.kind === "remove" && (
        <ConfirmDialog
          sheet
          title={t("remove")}
          confirmLabel={t("removeSubmit")}
          busy={change.isBusy}
          error={change.failure}
          onConfirm={() => void remove(sheet.member)}
          onClose={close}
          returnFocus={opener.current}
        >
          <p>{t("removeConfirm")}</p>
          <div className="mt-3 rounded-control bg-ink-50 px-3.5 py-2.5">
            <p className="wrap-anywhere font-medium">{sheet.member.display_name}</p>
            <p className="mono wrap-anywhere text-ink-600 text-xs">{sheet.member.email}</p>
          </div>
        </ConfirmDialog>
      )}
      {sheet?.kind === "add" && (
        <AddMemberSheet change={change} onClose={close} returnFocus={opener.current} />
      )}
    </>
  );
}
