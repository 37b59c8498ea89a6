import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { type KeyboardEvent, useRef } from "react";
import { MoreVerticalIcon, StarToggleIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { IconButton, MenuItem, MenuPopover, MenuSeparator } from "../../ui";
import { canDeleteSession, canManageSession } from "../meeting/meeting-rules";
import { useMeetingsHome } from "../meetings-home-context";
import { MeetingActionNotes } from "./meeting-action-notes";
import { favoriteToggle } from "./meeting-change";
import type { MeetingDialogRequest } from "./meeting-dialog";
import { useMeetingAction } from "./use-meeting-action";

interface MeetingRowMenuProps {
  row: MeetingListRow;
  isOpen: boolean;
  onOpenChange: (isOpen: boolean) => void;
}

/** What can be done to a meeting of the table: the star at once, the rest from a menu. */
export function MeetingRowMenu({ row, isOpen, onOpenChange }: MeetingRowMenuProps) {
  const t = useTranslations("common.sessions");
  const { openDialog } = useMeetingsHome();
  const button = useRef<HTMLButtonElement>(null);
  const { run, isBusy, errorCode, clearError } = useMeetingAction();
  const favoriteLabel = t(row.is_favorite ? "unfavorite" : "favorite");
  const canManage = canManageSession(row);
  const canDelete = canDeleteSession(row);

  const setOpen = (next: boolean) => {
    if (next) clearError();
    onOpenChange(next);
  };
  const toggleFavorite = async () => {
    const outcome = await run(favoriteToggle(row));
    // A failure stands in the menu, and has to be seen.
    if (outcome !== "running") onOpenChange(outcome === "failed");
  };
  const choose = (action: MeetingDialogRequest["action"]) => {
    setOpen(false);
    openDialog({ action, row, returnFocus: button.current });
  };
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== "ArrowDown" || isOpen) return;
    event.preventDefault();
    setOpen(true);
  };

  return (
    <span className="inline-flex">
      <IconButton
        label={favoriteLabel}
        size="sm"
        aria-disabled={isBusy}
        className={row.is_favorite ? "text-warn-500" : "text-ink-400"}
        onClick={toggleFavorite}
      >
        <StarToggleIcon size={18} filled={row.is_favorite} />
      </IconButton>
      <IconButton
        ref={button}
        label={t("menuLabel", { title: row.title })}
        title={t("actions")}
        size="sm"
        aria-haspopup="menu"
        aria-expanded={isOpen}
        className="text-ink-400"
        onClick={() => setOpen(!isOpen)}
        onKeyDown={onKeyDown}
      >
        <MoreVerticalIcon size={18} />
      </IconButton>
      {isOpen && button.current && (
        <MenuPopover
          anchor={button.current}
          label={t("menuLabel", { title: row.title })}
          onClose={() => !isBusy && setOpen(false)}
        >
          <MenuItem aria-disabled={isBusy} onClick={toggleFavorite}>
            {favoriteLabel}
          </MenuItem>
          {canManage && (
            <>
              <MenuItem onClick={() => choose("rename")}>{t("rename")}</MenuItem>
              <MenuItem onClick={() => choose("move")}>{t("moveToFolder")}</MenuItem>
            </>
          )}
          {canManage && canDelete && <MenuSeparator />}
          {canDelete && (
            <MenuItem danger onClick={() => choose("delete")}>
              {t("delete")}
            </MenuItem>
          )}
          <MeetingActionNotes row={row} errorCode={errorCode} />
        </MenuPopover>
      )}
    </span>
  );
}
