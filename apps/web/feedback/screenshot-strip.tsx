import { CloseIcon, SpinnerIcon } from "../icons";
import { useTranslations } from "../messages";
import type { FeedbackDraft } from "./create-feedback-draft";

type Screenshots = ReturnType<FeedbackDraft["getState"]>["screenshots"];

interface ScreenshotStripProps {
  screenshots: Screenshots;
  /** Another one is on its way. */
  isPreparing: boolean;
  disabled: boolean;
  onRemove: (screenshot: Screenshots[number]) => void;
}

const TILE = "relative h-[66px] w-[104px] rounded-tag border border-ink-200 bg-ink-100";

export function ScreenshotStrip({ screenshots, isPreparing, disabled, onRemove }: ScreenshotStripProps) {
  const t = useTranslations("common.feedback");
  if (screenshots.length === 0 && !isPreparing) return null;
  return (
    <ul aria-label={t("imagesLabel")} className="flex flex-wrap gap-2.5 px-3 pt-2 pb-2.5">
      {screenshots.map((screenshot, index) => (
        <li key={screenshot.url} className={TILE}>
          <img
            src={screenshot.url}
            alt={t("imageAlt", { n: index + 1 })}
            className="size-full rounded-[5px] object-cover object-top-left"
          />
          <button
            type="button"
            aria-label={t("removeImage", { n: index + 1 })}
            disabled={disabled}
            onClick={() => onRemove(screenshot)}
            // On phones a finger finds more than what is drawn.
            className="absolute -top-2 -right-2 grid size-6 place-items-center rounded-full bg-ink-900 text-surface ring-2 ring-surface after:absolute max-sm:after:-inset-2.5"
          >
            <CloseIcon size={12} />
          </button>
        </li>
      ))}
      {isPreparing && (
        <li className={TILE}>
          <span
            role="status"
            className="phrase grid size-full place-content-center justify-items-center gap-1 px-1 text-center text-[11px] text-ink-600 leading-3.5"
          >
            <SpinnerIcon size={16} className="animate-spin" />
            {t("preparing")}
          </span>
        </li>
      )}
    </ul>
  );
}
