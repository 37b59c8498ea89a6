import { type ReactNode, useMemo, useState } from "react";
import { useIsPhone } from "../lib/viewport";
import { useTranslations } from "../messages";
import { Snackbar, type SnackbarNotice } from "../ui";
import { type MeetingActionHost, MeetingActionHostContext, type MeetingDialogRequest } from "./action-host";
import { MeetingDialog } from "./dialogs/meeting-dialog";
import { type MeetingSurroundings, MeetingSurroundingsContext } from "./facts/use-meeting-facts";

interface MeetingActionsProviderProps
  extends MeetingSurroundings,
    Pick<MeetingActionHost, "refresh" | "showSuccess"> {
  children: ReactNode;
}

/**
 * Makes the meetings inside it changeable. It holds their dialogs and not the meeting's row: the list may be refreshed
 * at any time, and what is being typed must not go with a row.
 */
export function MeetingActionsProvider({
  folders,
  liveBots,
  refresh,
  showSuccess,
  children,
}: MeetingActionsProviderProps) {
  const t = useTranslations("common.sessions");
  const isPhone = useIsPhone();
  const [dialog, setDialog] = useState<MeetingDialogRequest | null>(null);
  const [failure, setFailure] = useState<SnackbarNotice | null>(null);

  const surroundings = useMemo(() => ({ folders, liveBots }), [folders, liveBots]);
  const host = useMemo<MeetingActionHost>(
    () => ({
      refresh,
      showSuccess,
      showFailure: (code, title) =>
        setFailure((last) => ({
          key: (last?.key ?? 0) + 1,
          message: `${title} · ${t("actionFailed", { code })}`,
          error: true,
        })),
      openDialog: setDialog,
    }),
    [refresh, showSuccess, t],
  );
  return (
    <MeetingSurroundingsContext value={surroundings}>
      <MeetingActionHostContext value={host}>
        {children}
        {dialog && <MeetingDialog {...dialog} onClose={() => setDialog(null)} />}
        <Snackbar
          notice={failure}
          closeLabel={t("closeDialog")}
          onDismiss={() => setFailure(null)}
          wrap
          overSheets
          touch={isPhone}
        />
      </MeetingActionHostContext>
    </MeetingSurroundingsContext>
  );
}
