import { clsx } from "clsx";
import { useTranslations } from "../messages";
import { BodyLayer, Notice } from "../ui";

/** Stays as long as the list may be out of date, whatever part of it is in view. */
export function RefreshFailedNotice({ isBelowToast }: { isBelowToast: boolean }) {
  const t = useTranslations("common.sessions");
  return (
    <BodyLayer>
      <div
        className={clsx(
          "fixed inset-x-4 top-18 z-30 mx-auto max-w-2xl rounded-control shadow-pop",
          // Beside the header's buttons, where the window is wide enough for that
          !isBelowToast && "sm:top-4",
        )}
      >
        <Notice tone="warn" announce="alert">
          {t("refreshFailed")}
        </Notice>
      </div>
    </BodyLayer>
  );
}
