import { useState } from "react";
import { useMeetingActionHost } from "../meeting-actions/action-host";
import { useTranslations } from "../messages";
import { InlineNotice, NoticeAction } from "../ui";

/** Stands above the list as long as that may be out of date. */
export function RefreshFailedNotice({ hasFailed }: { hasFailed: boolean }) {
  const t = useTranslations("common.sessions");
  const { refresh } = useMeetingActionHost();
  const [isBusy, setBusy] = useState(false);
  // It stays while the list is loaded again: should that fail too, the button would only have jumped.
  if (!hasFailed && !isBusy) return null;

  const reload = async () => {
    setBusy(true);
    await refresh();
    setBusy(false);
  };
  return (
    <div className="max-sm:px-4 max-sm:pb-3 sm:pt-3">
      <InlineNotice
        tone="warn"
        action={
          <NoticeAction busy={isBusy} onClick={reload}>
            {t("importReload")}
          </NoticeAction>
        }
      >
        <span role="alert">{t("refreshFailed")}</span>
      </InlineNotice>
    </div>
  );
}
