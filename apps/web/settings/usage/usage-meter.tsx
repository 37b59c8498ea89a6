import type { Amount } from "@rurove/api-client/resources/member";
import { remainingAmount, usagePercent, usageTone } from "../../service/usage";
import { Meter } from "../../ui";

interface UsageMeterProps {
  label: string;
  used: Amount;
  quota: Amount;
  /** Both in words */
  text: string;
}

const TEXT = {
  ok: "text-ink-600",
  warn: "font-semibold text-warn-700",
  danger: "font-semibold text-danger-600",
};

export function UsageMeter({ label, used, quota, text }: UsageMeterProps) {
  const tone = usageTone(used, quota);
  const left = usagePercent(remainingAmount(used, quota), quota, tone === "danger" ? "out" : tone);
  return (
    <div className="text-xs">
      <p aria-hidden className="flex flex-wrap justify-between gap-x-3 text-ink-600">
        {label}
        <span className={`num ${TEXT[tone]}`}>{text}</span>
      </p>
      <Meter label={label} valueText={text} percent={left} tone={tone} className="mt-1.5" />
    </div>
  );
}
