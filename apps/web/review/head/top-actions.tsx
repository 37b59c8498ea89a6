import { BookmarkIcon, DownloadIcon, RefreshIcon, SendIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { DownloadMinutesMenu } from "../../minutes/output/download-minutes-menu";
import { Button, IconButton, KeyboardTooltip } from "../../ui";
import { useApproval } from "../approval/approval-provider";
import { useEditing } from "../editing/editing-provider";
import { useOutput } from "../output/output-provider";
import { SendButton } from "../sending/send-button";
import { ShareIconButton } from "../sharing/share-icon-button";
import { useReview } from "../use-review";
import { LockedAction } from "./locked-action";

/** Approval first; the button in its place leads on when the minutes are approved. What is locked stays. */
export function TopActions() {
  const { review, isApproved } = useReview();
  const editing = useEditing();
  const approval = useApproval();
  const output = useOutput();
  const { regenerationLock } = editing;
  const t = useTranslations("common.review");
  const isDraft = !isApproved;
  const isEditing = editing.edit !== null;
  const isLocked = isDraft || isEditing;
  const lockText = isEditing && !isDraft ? t("editLock") : <UnlockedByApproval />;

  const regenerate = (
    <KeyboardTooltip
      side="bottom"
      label={regenerationLock ?? t("regenerate.tip", { remaining: review.generation.remaining })}
    >
      <IconButton
        label={t("regenerate.button")}
        title={undefined}
        size="lg"
        aria-disabled={regenerationLock !== null || undefined}
        onClick={() => regenerationLock === null && editing.regenerate()}
      >
        <RefreshIcon size={20} />
      </IconButton>
    </KeyboardTooltip>
  );
  return (
    <div className="flex flex-col items-start">
      <div className="flex flex-wrap items-center gap-1.5">
        {isDraft && (
          <>
            <ApproveButton />
            {regenerate}
            <span className="mx-1 h-5 w-px flex-none bg-ink-200" />
          </>
        )}
        <SendButton lock={isLocked ? lockText : null} />
        {isLocked ? (
          <LockedAction label={t("document.download")}>{lockText}</LockedAction>
        ) : (
          <DownloadMinutesMenu output={output} />
        )}
        {isEditing && !isDraft && regenerate}
        <ShareIconButton />
      </div>
      {isDraft && regenerationLock && review.session.can_decide && !approval.isBusy && (
        <p className="phrase pt-1 text-ink-600 text-xs">{regenerationLock}</p>
      )}
    </div>
  );
}

export function ApproveButton() {
  const { review, minutes, standing } = useReview();
  const editing = useEditing();
  const approval = useApproval();
  const t = useTranslations("common.review");
  const { can_decide } = review.session;
  const { version } = minutes;
  const { approved } = standing;
  const tip = () => {
    if (!can_decide) return t("creatorOnlyDecide");
    return approved === null
      ? t("draftReminder.approveTip.recorder")
      : t("draftReminder.approveTip.revised", { version, approved });
  };
  return (
    <KeyboardTooltip label={tip()} side="bottom">
      <Button
        type="button"
        // While something is corrected, saving comes first.
        variant={editing.edit ? "default" : "primary"}
        size="lg"
        aria-disabled={!can_decide || undefined}
        busy={approval.isBusy || editing.isSaving}
        onClick={() => can_decide && approval.begin()}
      >
        {t(approval.isBusy ? "approving" : "approve")}
      </Button>
    </KeyboardTooltip>
  );
}

function UnlockedByApproval() {
  const { review } = useReview();
  const t = useTranslations("common.review.draftReminder");
  const points = [
    [SendIcon, t("sendDetail")],
    [DownloadIcon, t("downloadDetail")],
    [BookmarkIcon, t("itemsDetail")],
  ] as const;
  return (
    <>
      <h3 className="font-semibold">{t("locked")}</h3>
      <ul className="mt-2 flex flex-col gap-2">
        {points.map(([Icon, text]) => (
          <li key={text} className="flex gap-2.5">
            <Icon className="mt-[3px] flex-none text-ink-500" />
            {text}
          </li>
        ))}
      </ul>
      <p className="mt-3 border-ink-200 border-t pt-2.5 text-ink-600">
        {t(review.session.can_decide ? "howRecorder" : "howMember")}
      </p>
    </>
  );
}
