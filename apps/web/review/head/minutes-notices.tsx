import type { ReactNode } from "react";
import { useLocale } from "use-intl";
import { titleColumnOf } from "../../document/structured-minutes";
import { UnreadWords } from "../../kept-here/unread-words";
import { reviewPath } from "../../lib/paths";
import { useTranslations } from "../../messages";
import { TranslationBanner } from "../../minutes/output/translation-banner";
import { MinutesQuotaNotices } from "../../minutes/quota/quota-notices";
import { useAppRouter } from "../../navigation/route-context";
import { Notice, NoticeAction, type NoticeTone } from "../../ui";
import { useApproval } from "../approval/approval-provider";
import { useEditing } from "../editing/editing-provider";
import { keptMinutes } from "../editing/kept-minutes";
import { beginEdit } from "../editing/minutes-edit";
import { useIsMe } from "../editing/use-is-me";
import { useOutput } from "../output/output-provider";
import { useReview } from "../use-review";

/** What must be known while reading, the weightiest first. The lines stay when the minutes scroll. */
export function MinutesNotices() {
  const { review, minutes, standing } = useReview();
  const { edit, regenerate, regenerationLock } = useEditing();
  const approval = useApproval();
  const { translation } = useOutput();
  const t = useTranslations("common.review");
  const locale = useLocale();
  const router = useAppRouter();
  const { version } = minutes;
  const { latest } = standing;
  const changedBy = review.versions[0]?.by_name;
  const isMe = useIsMe();
  const isFresh = minutes.status === "draft" && edit === null;
  return (
    <>
      <EditProblemNotice />
      {standing.isLatest && (
        <UnreadWords
          place={keptMinutes(review.session.id)}
          stood={() => beginEdit(minutes)}
          className={`gap-0! ${LINE}`}
        />
      )}
      {approval.notice && (
        <Line tone="warn" announce="alert">
          {approval.notice === "reloaded"
            ? changedBy && !isMe(changedBy)
              ? t("conflict.approveReloadedBy", { name: changedBy })
              : t("conflict.approveReloaded")
            : t("conflict.reloadFailed", { code: approval.notice.reloadFailed })}
        </Line>
      )}
      {!standing.isLatest && latest && (
        <Line
          tone="info"
          action={
            <NoticeAction onClick={() => router.push(reviewPath(locale, review.session.id))}>
              {t("olderVersion.openLatest")}
            </NoticeAction>
          }
        >
          {t(latest.status === "draft" ? "olderVersion.bannerDraft" : "olderVersion.bannerApproved", {
            version,
            latest: latest.version,
          })}
        </Line>
      )}
      {isFresh && minutes.fallback && <Line tone="warn">{t("fallbackDraft.banner")}</Line>}
      {isFresh && minutes.stale_edits > 0 && (
        <Line
          tone="warn"
          action={
            regenerationLock === null && (
              <NoticeAction onClick={regenerate}>{t("regenerate.button")}</NoticeAction>
            )
          }
        >
          {t("staleDraft.banner", { count: minutes.stale_edits })}
        </Line>
      )}
      <MinutesQuotaNotices className={`gap-0! ${LINE}`} />
      <div className={`empty:hidden ${LINE}`}>
        <TranslationBanner translation={translation} />
      </div>
    </>
  );
}

function EditProblemNotice() {
  const { problem, conflict, edit, openItem } = useEditing();
  const t = useTranslations("common.review");
  const pageStatus = useTranslations("common.pageStatus");
  if (conflict) {
    const { name, isOwn, differences, chooseAll } = conflict;
    const count = differences.length;
    return (
      <Line
        tone="warn"
        announce="alert"
        action={
          <>
            <NoticeAction onClick={() => chooseAll("mine")}>{t("conflict.allMine")}</NoticeAction>
            <NoticeAction onClick={() => chooseAll("theirs")}>
              {isOwn ? t("conflict.allOtherScreen") : t("conflict.allTheirs", { name })}
            </NoticeAction>
          </>
        }
      >
        {isOwn ? t("conflict.bothMine", { count }) : t("conflict.both", { name, count })}
      </Line>
    );
  }
  if (!problem) return null;
  const text = () => {
    switch (problem.kind) {
      case "untitled": {
        const blocks = edit?.document?.sections.flatMap((section) => section.blocks) ?? [];
        const column = titleColumnOf(blocks, openItem ?? "");
        return column ? t("titleColumnRequired", { column }) : t("titleRequired");
      }
      case "gone":
        return pageStatus("notFoundBody");
      case "failed":
        return t("saveFailed", { code: problem.code });
    }
  };
  return (
    <Line tone="danger" announce="alert">
      {text()}
    </Line>
  );
}

interface LineProps {
  tone: NoticeTone;
  announce?: "alert";
  action?: ReactNode;
  children: ReactNode;
}

const LINE = "flex-none border-ink-200 border-b *:rounded-none *:px-7 *:py-2 *:max-sm:px-4";

const Line = ({ tone, announce, action, children }: LineProps) => (
  <div className={LINE}>
    <Notice tone={tone} layout="row" announce={announce} actions={action}>
      {children}
    </Notice>
  </div>
);
