import { clsx } from "clsx";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { type FloatingNotice, Notice, NoticesOverDialogs, usePageCovered } from "../../ui";
import { ToastStack } from "../controls/toast-stack";
import type { LiveToast } from "../controls/use-toasts";

export interface SheetNotice extends FloatingNotice {
  /** Reaches the member whatever is open over the page */
  isUrgent?: boolean;
}

interface LiveNoticeSheetProps {
  notices: readonly SheetNotice[];
  toasts: readonly LiveToast[];
  onDismiss: (id: number) => void;
}

/**
 * What there is to say, each matter in its line, over the older words: the newest ones stay put. It begins below the
 * page's head, or below what floats above the page.
 */
export function LiveNoticeSheet({ notices, toasts, onDismiss }: LiveNoticeSheetProps) {
  const t = useTranslations("common.live");
  const isPhone = useIsPhone();
  const isCovered = usePageCovered();
  const urgent = notices.filter(({ isUrgent }) => isUrgent);
  const isEmpty = notices.length === 0 && toasts.length === 0;
  return (
    <div
      data-empty={isEmpty || undefined}
      // Nobody reads twice what a dialog makes room for; back on the page it isn't news.
      className={clsx(
        isCovered && urgent.length > 0 && "opacity-0",
        "pointer-events-none z-2 col-start-1 row-start-1 mx-auto grid w-full max-w-4xl 3xl:relative 3xl:left-[calc(var(--free)/2)] 3xl:max-w-(--column) content-start justify-items-center gap-2 self-start from-[calc(100%-28px)] from-canvas to-transparent px-22 3xl:pl-26 pt-[max(0.5rem,calc(var(--notices-room)-6.75rem))] pb-7 @max-[56rem]/words:pr-4 not-data-empty:bg-linear-to-b *:pointer-events-auto max-md:px-4 max-sm:px-2.5 max-sm:pt-[max(0.5rem,calc(var(--notices-room)-3.5rem))]",
      )}
    >
      {/* Always there: what appears in it is read out. */}
      <ul
        aria-live={isCovered ? "off" : "polite"}
        className="w-full overflow-hidden rounded-float bg-surface shadow-pop *:not-first:border-surface *:not-first:border-t empty:shadow-none"
      >
        {notices.map(({ kind, tone, text, actions }) => (
          <li key={kind} data-live-notice={kind} className="*:rounded-none">
            <Notice tone={tone} layout={isPhone ? "stacked" : "row"} actions={actions}>
              {text}
            </Notice>
          </li>
        ))}
      </ul>
      <NoticesOverDialogs notices={urgent} />
      <ToastStack inline={!isCovered} toasts={toasts} onDismiss={onDismiss} dismissLabel={t("dismiss")} />
    </div>
  );
}
