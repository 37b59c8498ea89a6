import { clsx } from "clsx";
import type { ReactNode } from "react";
import { openQuotaSettings } from "../../lib/settings-events";
import { useTranslations } from "../../messages";
import { MeterBar, useTooltip } from "../../ui";

/** Enough, little, nothing left */
export type QuotaTone = "ok" | "low" | "out";

const TEXT = {
  ok: "text-ink-600",
  low: "font-semibold text-warn-700",
  out: "font-semibold text-danger-600",
};
const BAR = { ok: "ok", low: "warn", out: "danger" } as const;

interface QuotaMeterProps {
  label: string;
  tone: QuotaTone;
  /** What is left, in whole percent */
  percent: number;
  compact: boolean;
  /** What the tip says under the label */
  details: readonly ReactNode[];
}

/** How much is left of one thing; a press opens the usage in the settings. */
export function QuotaMeter({ label, tone, percent, compact, details }: QuotaMeterProps) {
  const t = useTranslations("orgAdmin.memberSeat.quota");
  const { trigger, describedBy, bubble } = useTooltip(
    <>
      <b className="font-semibold">{label}</b>
      {details.map((line, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the lines never change places
        <p key={index}>{line}</p>
      ))}
    </>,
  );
  const bold = (chunks: ReactNode) => (
    <b className={clsx("num ml-0.5 font-semibold", tone === "ok" && "text-ink-900")}>{chunks}</b>
  );
  return (
    <>
      <button
        type="button"
        data-tone={tone}
        aria-describedby={describedBy}
        className={clsx(
          "rounded-tag py-1 text-left text-xs leading-5",
          compact ? "min-w-36 flex-none" : "min-w-32 max-w-48 flex-[1_1_8rem] 3xl:max-w-none 3xl:flex-none",
        )}
        onClick={openQuotaSettings}
        {...trigger}
      >
        <span className="flex items-center gap-1">
          <span className="min-w-0 flex-1 truncate">{label}</span>
          <span className={TEXT[tone]}>{t.rich("meterLeft", { percent, b: bold })}</span>
        </span>
        <MeterBar percent={percent} tone={BAR[tone]} className="mt-[5px]" />
      </button>
      {bubble}
    </>
  );
}
