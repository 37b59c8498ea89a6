import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import { useTranslations } from "../../messages";
import { Badge, KeyboardTooltip } from "../../ui";
import type { Minutes } from "../editing/use-minutes-editing";
import type { Standing } from "../versions/standing";
import { StatusBadge } from "../versions/status-badge";
import { VersionMenu } from "../versions/version-menu";

interface StatusLineProps {
  review: MinutesReview;
  minutes: Minutes;
  standing: Standing;
  locked: boolean;
}

/** The version on the screen and what it is worth. */
export function StatusLine({ review, minutes, standing, locked }: StatusLineProps) {
  const t = useTranslations("common.review");
  const isDraft = minutes.status === "draft";
  const { can_decide } = review.session;
  const tip =
    standing.approved === null
      ? t(can_decide ? "draftReminder.badgeTip.recorder" : "draftReminder.badgeTip.member")
      : t("draftReminder.badgeTip.revised", { version: standing.approved });
  return (
    <>
      <VersionMenu review={review} version={minutes.version} locked={locked} />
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
export function useDraftNotice({ session, minutes }: MinutesReview, { approved }: Standing): string | null {
  const t = useTranslations("common.review.draftReminder.notice");
  if (minutes?.status !== "draft") return null;
  if (approved === null) return t(session.can_decide ? "recorder" : "member");
  return t(session.can_decide ? "recorderRevised" : "memberRevised");
}
