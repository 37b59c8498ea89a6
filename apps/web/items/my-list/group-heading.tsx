import { clsx } from "clsx";
import { useTranslations } from "../../messages";
import type { DueBucket } from "../../saved-items/due-dates";
import { StatusDot } from "../../ui";
import { DUE_TEXT_TONES, DUE_TONES } from "./groups";

interface GroupHeadingProps {
  id: string;
  bucket: DueBucket;
  /** Of the whole list, not only of this page */
  count: number;
  className: string;
}

export function GroupHeading({ id, bucket, count, className }: GroupHeadingProps) {
  const t = useTranslations("common.myList.due");
  const tone = DUE_TONES[bucket];
  return (
    <h2
      id={id}
      className={clsx(
        "flex items-center gap-2 font-semibold text-xs",
        DUE_TEXT_TONES[bucket] ?? "text-ink-600",
        className,
      )}
    >
      {tone ? <StatusDot tone={tone} /> : <span className="w-2" />}
      {t(bucket)}
      <span className="num font-medium">{count}</span>
    </h2>
  );
}
