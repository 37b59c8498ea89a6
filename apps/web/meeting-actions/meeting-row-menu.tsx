import { clsx } from "clsx";
import { type KeyboardEvent, type RefObject, useEffect, useRef } from "react";
import { MoreVerticalIcon, StarToggleIcon } from "../icons";
import { useTranslations } from "../messages";
import { IconButton, MenuItem, MenuPanel, MenuSeparator } from "../ui";
import { rememberFocus } from "../ui/layers/remember-focus";
import { useMeetingActionHost } from "./action-host";
import type { ChangeableMeeting } from "./facts/meeting-rules";
import { MeetingActionNotes } from "./meeting-action-notes";
import { useMeetingActions } from "./use-meeting-actions";

interface MeetingRowMenuProps {
  row: ChangeableMeeting;
  isOpen: boolean;
  onOpenChange: (isOpen: boolean) => void;
}

/** What can be done to a meeting of a table: the star at once, the rest from a menu. */
export function MeetingRowMenu({ row, isOpen, onOpenChange }: MeetingRowMenuProps) {
  const t = useTranslations("common.sessions");
  const { showFailure } = useMeetingActionHost();
  const star = useRef<HTMLButtonElement>(null);
  const button = useRef<HTMLButtonElement>(null);
  const menu = useRef<HTMLDivElement>(null);
  const { actions, toggleFavorite, isBusy, errorCode, clearError } = useMeetingActions(row, {
    onClose: () => onOpenChange(false),
    opener: () => button.current,
    onFailed(code) {
      // An open menu says it itself. The answer may come late: only for whoever still waits at the star it opens.
      if (menu.current) return;
      if (star.current === document.activeElement) onOpenChange(true);
      else if (star.current) showFailure(code, row.title);
    },
  });
  useFocusNearby(button, isOpen);

  const setOpen = (next: boolean) => {
    if (next) clearError();
    onOpenChange(next);
  };
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== "ArrowDown" || isOpen) return;
    event.preventDefault();
    setOpen(true);
  };

  return (
    <span className="inline-flex">
      <IconButton
        ref={star}
        label={t(row.is_favorite ? "unfavorite" : "favorite")}
        aria-description={row.title}
        size="sm"
        aria-disabled={isBusy}
        aria-busy={isBusy}
        className={clsx("aria-busy:animate-pulse", row.is_favorite ? "text-warn-500" : "text-ink-400")}
        onClick={toggleFavorite}
      >
        <StarToggleIcon size={18} filled={row.is_favorite || isBusy} />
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
        <MenuPanel
          anchor={button.current}
          label={t("menuLabel", { title: row.title })}
          onClose={() => !isBusy && setOpen(false)}
        >
          <div ref={menu}>
            {actions.map(({ id, label, run }) => (
              <div key={id} className="contents">
                {id === "delete" && actions.some((action) => action.id === "rename") && <MenuSeparator />}
                <MenuItem
                  danger={id === "delete"}
                  aria-disabled={isBusy}
                  onClick={() => {
                    if (!isBusy) run();
                  }}
                >
                  {label}
                </MenuItem>
              </div>
            ))}
            <MeetingActionNotes row={row} errorCode={errorCode} />
          </div>
        </MenuPanel>
      )}
    </span>
  );
}

/** A meeting may go while its menu is open: then the focus goes to the control before it instead of nowhere. */
function useFocusNearby(button: RefObject<HTMLElement | null>, isOpen: boolean): void {
  useEffect(() => {
    if (!isOpen) return;
    const focusNearby = rememberFocus(button.current);
    return () => {
      if (!button.current) focusNearby();
    };
  }, [button, isOpen]);
}
