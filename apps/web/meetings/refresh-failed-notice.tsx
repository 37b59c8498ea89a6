import { useState } from "react";
import { useMeetingActionHost } from "../meeting-actions/action-host";
import { useTranslations } from "../messages";
import { InlineNotice, NoticeAction } from "../ui";
import type { LoadedMeetings } from "./list/use-meeting-list";

/** Stands above the list as long as that may be out of date. */
export function RefreshFailedNotice({ failure }: { failure: LoadedMeetings["refreshFailed"] }) {
  const t = useTranslations("common.sessions");
  const { refresh } = useMeetingActionHost();
  const [isBusy, setBusy] = useState(false);
  // It stays while the list is loaded again: should that fail too, the button would only have jumped.
  const [shown, setShown] = useState(failure);
  if (shown !== failure && !isBusy) setShown(failure);
  if (!shown) return null;

  const reload = async () => {
    setBusy(true);
    await refresh();
    setBusy(false);
  };
  return (
    <div className="max-sm:px-4 max-sm:pb-3 sm:pt-3 3xl:pt-0 3xl:pb-3">
      <InlineNotice
        tone="warn"
        action={
          <NoticeAction busy={isBusy} onClick={reload}>
            {t("importReload")}
          </NoticeAction>
        }
      >
        <span role="alert">{t(shown === "saved" ? "refreshFailed" : "loadError")}</span>
      </InlineNotice>
    </div>
  );
}
