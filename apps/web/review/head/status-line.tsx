import { useTranslations } from "../../messages";
import { Badge, KeyboardTooltip } from "../../ui";
import { useReview } from "../use-review";
import { StatusBadge } from "../versions/status-badge";
import { VersionMenu } from "../versions/version-menu";

/** The version on the screen and what it is worth. */
export function StatusLine() {
  const { review, minutes, standing, isApproved } = useReview();
  const t = useTranslations("common.review");
  const isDraft = !isApproved;
  const { can_decide } = review.session;
  const tip =
    standing.approved === null
      ? t(can_decide ? "draftReminder.badgeTip.recorder" : "draftReminder.badgeTip.member")
      : t("draftReminder.badgeTip.revised", { version: standing.approved });
  return (
    <>
      <VersionMenu />
      {isDraft ? (
        <KeyboardTooltip label={tip} side="bottom">
          <span>
            <StatusBadge status="draft" />
          </span>
        </KeyboardTooltip>
      ) : (
        <StatusBadge status="approved" />
      )}
      {isDraft && <Badge>{t(minutes.source === "ai" ? "badgeAi" : "badgeEdited")}</Badge>}
    </>
  );
}

/** What approving a draft would change */
export function useDraftNotice(): string | null {
  const t = useTranslations("common.review.draftReminder.notice");
  const { review, standing, isApproved } = useReview();
  const { can_decide } = review.session;
  if (isApproved) return null;
  if (standing.approved === null) return t(can_decide ? "recorder" : "member");
  return t(can_decide ? "recorderRevised" : "memberRevised");
}
