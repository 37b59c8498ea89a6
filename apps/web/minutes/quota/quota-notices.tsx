import type { MemberQuota } from "@rurove/api-client/resources/member";
import { clsx } from "clsx";
import { type ReactNode, useState } from "react";
import { useLocale } from "use-intl";
import { CloseIcon, WarningIcon } from "../../icons";
import { formatLongDate, formatNumber } from "../../lib/format";
import { useTranslations } from "../../messages";
import { creditNoticeLevel, meetingsLeft, sttUsageWarningPercent } from "../../service/quota-attention";
import { useMyQuota } from "../../service/usage";
import { Checkbox, IconButton, Notice } from "../../ui";
import { dismissQuotaNotice, isQuotaNoticeDismissed, type QuotaNoticeKind } from "./quota-notice-dismissal";

interface QuotaNoticesProps {
  /** Null while it isn't known */
  quota: MemberQuota | null;
  /** Whether transcription time is used here */
  stt?: boolean;
  /** The controls stand below the text, in narrow places. */
  stacked?: boolean;
  className?: string;
}

const bold = (chunks: ReactNode) => <b className="font-semibold">{chunks}</b>;

/** What is running out, until the member closes it. */
export function QuotaNotices({ quota, stt = true, stacked = false, className }: QuotaNoticesProps) {
  const t = useTranslations("orgAdmin.memberSeat");
  const locale = useLocale();
  const [closed, setClosed] = useState<readonly QuotaNoticeKind[]>([]);
  if (!quota) return null;

  const notices: { kind: QuotaNoticeKind; text: ReactNode }[] = [];
  const credits = creditNoticeLevel(quota);
  const percent = stt ? sttUsageWarningPercent(quota) : null;
  if (credits === "credit_out" && quota.period_end) {
    const date = formatLongDate(quota.period_end, locale, quota.timezone);
    notices.push({ kind: credits, text: t.rich("creditOut", { date, b: bold }) });
  }
  if (credits === "credit_low") {
    const left = formatNumber(quota.credits_left, locale);
    const times = meetingsLeft(quota.credits_left ?? 0, quota);
    const text =
      times === null
        ? t.rich("creditLowPlain", { left, b: bold })
        : t.rich("creditLow", { left, times, b: bold });
    notices.push({ kind: credits, text });
  }
  if (percent !== null) notices.push({ kind: "stt", text: t("nudgeMinutes", { percent }) });

  const shown = notices.filter(({ kind }) => !closed.includes(kind) && !isQuotaNoticeDismissed(quota, kind));
  if (shown.length === 0) return null;
  return (
    <div className={clsx("flex flex-col gap-2", className)}>
      {shown.map(({ kind, text }) => (
        <QuotaNoticeBanner
          key={kind}
          tone={kind === "credit_out" ? "danger" : "warn"}
          stacked={stacked}
          hideLabel={t("hideMonth")}
          closeLabel={t("closeNotice")}
          onClose={(forMonth) => {
            dismissQuotaNotice(quota, kind, forMonth);
            setClosed([...closed, kind]);
          }}
        >
          {text}
        </QuotaNoticeBanner>
      ))}
    </div>
  );
}

/** Where minutes are made. That no credits are left is said there by the button that can't make any. */
export function MinutesQuotaNotices(look: Pick<QuotaNoticesProps, "stacked" | "className">) {
  const quota = useMyQuota();
  return creditNoticeLevel(quota) !== "credit_out" && <QuotaNotices quota={quota} stt={false} {...look} />;
}

interface QuotaNoticeBannerProps {
  tone: "warn" | "danger";
  stacked: boolean;
  hideLabel: string;
  closeLabel: string;
  onClose: (forMonth: boolean) => void;
  children: ReactNode;
}

export function QuotaNoticeBanner(props: QuotaNoticeBannerProps) {
  const { tone, stacked, hideLabel, closeLabel, onClose, children } = props;
  const [isForMonth, setForMonth] = useState(false);
  return (
    <Notice
      tone={tone}
      layout={stacked ? "stacked" : "row"}
      announce="status"
      actions={
        <span className="ml-auto flex items-center gap-3 text-xs">
          <Checkbox
            label={hideLabel}
            checked={isForMonth}
            onChange={(event) => setForMonth(event.target.checked)}
          />
          <IconButton label={closeLabel} size="sm" onClick={() => onClose(isForMonth)}>
            <CloseIcon />
          </IconButton>
        </span>
      }
    >
      <span className="flex gap-2.5">
        <WarningIcon size={18} className="mt-0.5 flex-none" />
        <span>{children}</span>
      </span>
    </Notice>
  );
}
