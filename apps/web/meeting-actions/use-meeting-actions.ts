import { useTranslations } from "../messages";
import { type MeetingDialogRequest, useMeetingActionHost } from "./action-host";
import type { ChangeableMeeting } from "./facts/meeting-rules";
import { actionsOfMeeting, type MeetingAction } from "./meeting-actions";
import { favoriteToggle } from "./meeting-change";
import { useMeetingChange } from "./use-meeting-change";

interface MeetingActionsOptions {
  /** Closes what the actions are offered in, if it is open. */
  onClose: () => void;
  /** Gets the focus after a dialog */
  opener: () => HTMLElement | null;
  /** The way into choosing many, where there is one */
  onSelect?: () => void;
  /** A favourite could not be changed. */
  onFailed?: (errorCode: string) => void;
}

/** What the member can do to one meeting, ready to be shown. */
export function useMeetingActions(
  row: ChangeableMeeting,
  { onClose, opener, onSelect, onFailed }: MeetingActionsOptions,
) {
  const t = useTranslations("common.sessions");
  const { openDialog } = useMeetingActionHost();
  const { run, isBusy, errorCode, clearError } = useMeetingChange();

  const ask = (action: MeetingDialogRequest["action"]) => () => {
    onClose();
    openDialog({ action, row, returnFocus: opener() });
  };
  const toggleFavorite = async () => {
    if (await run(favoriteToggle(row), row.title, onFailed)) onClose();
  };
  const actions: MeetingAction[] = actionsOfMeeting(row, t, {
    favorite: toggleFavorite,
    rename: ask("rename"),
    move: ask("move"),
    ...(onSelect && {
      select: () => {
        onClose();
        onSelect();
      },
    }),
    delete: ask("delete"),
  });
  return { actions: actions.filter(({ allowed }) => allowed), toggleFavorite, isBusy, errorCode, clearError };
}
