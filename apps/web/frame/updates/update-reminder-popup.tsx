import type { DesktopUpdateReminder } from "@rurove/desktop-contract/update-reminder";
import { RefreshIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Button } from "../../ui";
import { usePageCovered } from "../../ui/layers/use-page-covered";
import { useReturnFocus } from "../../ui/layers/use-return-focus";
import { useUpdateReminderState } from "./use-update-reminder-state";

/** It has time until the member is done with what he has opened. */
export function UpdateReminderPopup({ facade }: { facade: DesktopUpdateReminder }) {
  const { popup, download = false } = useUpdateReminderState(facade);
  const isCovered = usePageCovered();
  return popup && !isCovered && <ShownReminder facade={facade} download={download} />;
}

function ShownReminder({ facade, download }: { facade: DesktopUpdateReminder; download: boolean }) {
  const t = useTranslations("desktop.updateReminder");
  const rememberOpener = useReturnFocus();
  return (
    <div
      role="status"
      aria-live="polite"
      data-update-reminder
      className="pointer-events-auto flex gap-3 rounded-card bg-surface p-4 shadow-pop"
      onFocus={rememberOpener}
    >
      <RefreshIcon size={20} className="mt-px text-brand-600" />
      <div className="min-w-0 flex-1">
        <p className="font-semibold">{t(download ? "downloadTitle" : "title")}</p>
        <p className="phrase text-ink-600">{t(download ? "downloadBody" : "body")}</p>
        <div className="mt-3 flex flex-wrap justify-end gap-2">
          <Button type="button" size="lg" variant="ghost" onClick={() => facade.act("later")}>
            {t("later")}
          </Button>
          <Button type="button" size="lg" variant="primary" onClick={() => facade.act("restart")}>
            {t(download ? "download" : "restart")}
          </Button>
        </div>
      </div>
    </div>
  );
}
