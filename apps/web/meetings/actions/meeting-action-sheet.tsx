import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import type { ReactNode } from "react";
import { CheckIcon, FolderIcon, PencilIcon, StarToggleIcon, TrashIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { BottomSheet, MenuRow, MenuSeparator } from "../../ui";
import { canDeleteSession, canManageSession, canSelectMeeting } from "../meeting/meeting-rules";
import { useMeetingsHome } from "../meetings-home-context";
import { MeetingActionNotes } from "./meeting-action-notes";
import { favoriteToggle } from "./meeting-change";
import type { MeetingDialogRequest } from "./meeting-dialog";
import { useMeetingAction } from "./use-meeting-action";

interface MeetingActionSheetProps {
  row: MeetingListRow;
  /** What the list leaves out about the meeting */
  details: ReactNode;
  onSelectMultiple: () => void;
  onClose: () => void;
  /** The button that opened it */
  opener: HTMLElement;
}

/** What can be done to a meeting of the phone list. */
export function MeetingActionSheet({
  row,
  details,
  onSelectMultiple,
  onClose,
  opener,
}: MeetingActionSheetProps) {
  const t = useTranslations("common.sessions");
  const { openDialog } = useMeetingsHome();
  const { run, isBusy, errorCode } = useMeetingAction();
  const canManage = canManageSession(row);
  const canDelete = canDeleteSession(row);

  const toggleFavorite = async () => {
    if ((await run(favoriteToggle(row))) === "done") onClose();
  };
  const choose = (action: MeetingDialogRequest["action"]) => {
    onClose();
    openDialog({ action, row, returnFocus: opener });
  };
  const entry = (action: MeetingDialogRequest["action"], icon: ReactNode, text: string) => (
    <MenuRow
      lead={icon}
      danger={action === "delete"}
      disabled={isBusy}
      className="min-h-touch"
      onClick={() => choose(action)}
    >
      {text}
    </MenuRow>
  );
  return (
    <BottomSheet
      title={row.title}
      subtitle={details}
      closeLabel={t("closeDialog")}
      busy={isBusy}
      onClose={onClose}
      returnFocus={opener}
    >
      <MenuRow
        lead={<StarToggleIcon size={20} filled={row.is_favorite} />}
        disabled={isBusy}
        className="min-h-touch"
        onClick={toggleFavorite}
      >
        {t(row.is_favorite ? "unfavorite" : "favorite")}
      </MenuRow>
      {canManage && entry("rename", <PencilIcon size={20} />, t("rename"))}
      {canManage && entry("move", <FolderIcon size={20} />, t("moveToFolder"))}
      {canSelectMeeting(row) && (
        <MenuRow
          lead={<CheckIcon size={20} />}
          disabled={isBusy}
          className="min-h-touch"
          onClick={() => {
            onClose();
            onSelectMultiple();
          }}
        >
          {t("phone.selectMultiple")}
        </MenuRow>
      )}
      {canDelete && (
        <>
          <MenuSeparator />
          {entry("delete", <TrashIcon size={20} />, t("delete"))}
        </>
      )}
      <MeetingActionNotes row={row} errorCode={errorCode} />
    </BottomSheet>
  );
}
