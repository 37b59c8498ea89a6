import type { ReactNode } from "react";
import { useTranslations } from "../messages";
import { BottomSheet, MenuRow, MenuSeparator } from "../ui";
import type { ChangeableMeeting } from "./facts/meeting-rules";
import { MeetingActionNotes } from "./meeting-action-notes";
import { useMeetingActions } from "./use-meeting-actions";

interface MeetingActionSheetProps {
  row: ChangeableMeeting;
  /** What the list leaves out about the meeting */
  details: ReactNode;
  /** Absent where only one meeting can be changed at a time */
  onSelect?: () => void;
  onClose: () => void;
  /** The button that opened it */
  opener: HTMLElement;
}

/** What can be done to a meeting on a phone. */
export function MeetingActionSheet({ row, details, onSelect, onClose, opener }: MeetingActionSheetProps) {
  const t = useTranslations("common.sessions");
  const { actions, isBusy, errorCode } = useMeetingActions(row, { onClose, opener: () => opener, onSelect });
  return (
    <BottomSheet
      title={<bdi>{row.title}</bdi>}
      subtitle={details}
      closeLabel={t("closeDialog")}
      busy={isBusy}
      onClose={onClose}
      returnFocus={opener}
    >
      {actions.map(({ id, icon, label, run }) => (
        <div key={id} className="contents">
          {id === "delete" && <MenuSeparator />}
          <MenuRow
            lead={icon}
            danger={id === "delete"}
            disabled={isBusy}
            className="min-h-touch"
            onClick={run}
          >
            {label}
          </MenuRow>
        </div>
      ))}
      <MeetingActionNotes row={row} errorCode={errorCode} />
    </BottomSheet>
  );
}
