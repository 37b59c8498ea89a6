import type { DesktopUpdateReminder } from "@rurove/desktop-contract/update-reminder";
import { clsx } from "clsx";
import { useState } from "react";
import { RefreshIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { AlertDialog, DialogActions } from "../../ui";
import { sideNavRow } from "../navigation/side-nav-link";
import { useUpdateReminderState } from "./use-update-reminder-state";

interface Props {
  facade: DesktopUpdateReminder;
  iconOnly: boolean;
}

/** Installing restarts the application, so the member is asked first. */
export function UpdateReminderEntry({ facade, iconOnly }: Props) {
  const t = useTranslations("desktop.updateReminder");
  const { entry, download } = useUpdateReminderState(facade);
  const [isAsking, setAsking] = useState(false);
  // The question does not come back by itself with the next reminder.
  if (isAsking && !entry) setAsking(false);
  if (!entry) return null;

  const close = () => setAsking(false);
  function restart() {
    close();
    facade.act("restart");
  }

  return (
    <>
      <button
        type="button"
        data-update-entry
        title={t(download ? "download" : "restart")}
        className={clsx(sideNavRow(iconOnly), "relative hover:bg-ink-100")}
        onClick={download ? restart : () => setAsking(true)}
      >
        <span className="relative">
          <RefreshIcon size={20} className="text-ink-500" />
          <i className="-top-0.5 -right-0.5 absolute size-2 rounded-full bg-rec" />
        </span>
        <span className={iconOnly ? "sr-only" : "truncate"}>{t("short")}</span>
      </button>
      {isAsking && (
        <AlertDialog
          title={t("askTitle")}
          closeLabel={t("close")}
          onClose={close}
          footer={
            <DialogActions
              cancelLabel={t("cancel")}
              onCancel={close}
              confirmLabel={t("confirm")}
              onConfirm={restart}
              autoFocus
            />
          }
        >
          {t("askBody")}
        </AlertDialog>
      )}
    </>
  );
}
