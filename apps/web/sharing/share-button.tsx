import { RefreshIcon, ShareUpIcon } from "../icons";
import { useTranslations } from "../messages";
import { Button, KeyboardTooltip, StatusDot } from "../ui";
import { ShareDialog } from "./share-dialog";
import { type Share, useShare } from "./use-share";

const LABELS = { sm: "max-sm:sr-only", md: "max-md:sr-only" };

interface ShareButtonProps {
  share: Share;
  /** The narrowest windows that have room for its name */
  labelFrom: keyof typeof LABELS;
}

/** In the head of a meeting. Whoever may not decide about sharing doesn't see it. */
export function ShareButton({ share, labelFrom }: ShareButtonProps) {
  const t = useTranslations("common.sharing");
  if (share.canRetry)
    return (
      <KeyboardTooltip label={t("loadError")} side="bottom">
        <Button
          type="button"
          variant="ghost"
          className="flex-none max-sm:min-h-touch"
          busy={share.isLoading}
          onClick={share.retry}
        >
          <RefreshIcon size={18} />
          <span className={LABELS[labelFrom]}>{t("retryShare")}</span>
        </Button>
      </KeyboardTooltip>
    );
  if (!share.canManage) return null;
  return (
    <Button
      type="button"
      variant="ghost"
      className="flex-none aria-expanded:bg-brand-soft! aria-expanded:text-brand-700! max-sm:min-h-touch"
      aria-haspopup={share.kind === "meeting" ? "dialog" : undefined}
      aria-expanded={share.isOpen}
      onClick={share.isOpen ? share.close : share.open}
    >
      {share.isActive ? <StatusDot tone="ok" /> : <ShareUpIcon size={18} />}
      <span className={LABELS[labelFrom]}>{t(share.isActive ? "active" : "share")}</span>
    </Button>
  );
}

interface MeetingShareButtonProps {
  sessionId: string;
}

/** The same with its dialog, for pages that have no other way there. */
export function MeetingShareButton({ sessionId }: MeetingShareButtonProps) {
  const share = useShare(sessionId, "meeting");
  return (
    <>
      <ShareButton share={share} labelFrom="sm" />
      <ShareDialog share={share} />
    </>
  );
}
