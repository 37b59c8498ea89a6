import { RefreshIcon, ShareUpIcon } from "../icons";
import { useTranslations } from "../messages";
import { Button, KeyboardTooltip, StatusDot, SteadyText } from "../ui";
import { ShareDialog } from "./share-dialog";
import { type Share, useShare } from "./use-share";

const LABELS = { sm: "max-sm:sr-only", md: "max-md:sr-only" };

interface ShareButtonProps {
  share: Share;
  /** The narrowest windows that have room for its name */
  labelFrom: keyof typeof LABELS;
}

/**
 * In the head of a meeting. Whoever may not decide about sharing doesn't see it, but its place is kept: others come to know
 * that they may when they have begun to press what stands beside it.
 */
export function ShareButton({ share, labelFrom }: ShareButtonProps) {
  const t = useTranslations("common.sharing");
  const { canManage, canRetry, isActive, isOpen } = share;
  const press = isOpen ? share.close : share.open;
  return (
    <KeyboardTooltip label={canRetry ? t("loadError") : null} side="bottom">
      <Button
        type="button"
        variant="ghost"
        className="flex-none aria-expanded:bg-brand-soft! aria-expanded:text-brand-700! max-sm:min-h-touch"
        style={{ visibility: canManage || canRetry ? undefined : "hidden" }}
        aria-label={canRetry ? t("retryShare") : undefined}
        aria-haspopup={share.kind === "meeting" && !canRetry ? "dialog" : undefined}
        aria-expanded={canRetry ? undefined : isOpen}
        busy={canRetry && share.isLoading}
        onClick={canRetry ? share.retry : press}
      >
        <span className="grid size-4.5 place-items-center">
          {canRetry && <RefreshIcon size={18} />}
          {!canRetry && (isActive ? <StatusDot tone="ok" /> : <ShareUpIcon size={18} />)}
        </span>
        <span className={`text-left ${LABELS[labelFrom]}`}>
          <SteadyText others={[t("share"), t("active")]}>{t(isActive ? "active" : "share")}</SteadyText>
        </span>
      </Button>
    </KeyboardTooltip>
  );
}

interface MeetingShareButtonProps {
  sessionId: string;
  title: string;
}

/** The same with its dialog, for pages that have no other way there. */
export function MeetingShareButton({ sessionId, title }: MeetingShareButtonProps) {
  const share = useShare(sessionId, "meeting", title);
  return (
    <>
      <ShareButton share={share} labelFrom="sm" />
      <ShareDialog share={share} />
    </>
  );
}
