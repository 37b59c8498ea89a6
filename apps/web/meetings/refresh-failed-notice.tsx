import { useTranslations } from "../messages";
import { BodyLayer, Notice } from "../ui";

/** Stays as long as the list may be out of date, whatever part of it is in view. */
export function RefreshFailedNotice() {
  const t = useTranslations("common.sessions");
  return (
    <BodyLayer>
      <div className="fixed inset-x-4 top-16 z-30 mx-auto max-w-xl rounded-control shadow-pop">
        <Notice tone="warn" announce="alert">
          {t("refreshFailed")}
        </Notice>
      </div>
    </BodyLayer>
  );
}
