import { clsx } from "clsx";
import { ArrowRightIcon } from "../../icons";
import { useTranslations } from "../../messages";

const LEAF =
  "mt-1.5 grid h-[142px] content-start gap-1.5 overflow-hidden rounded-control bg-surface p-3 shadow-card";
const BAR = "block h-1.5 rounded-full bg-ink-200";

/** Who speaks, and how long the lines are */
const SAID: readonly [colour: string, ...widths: string[]][] = [
  ["bg-speaker-soft-1", "w-11/12", "w-1/2"],
  ["bg-speaker-soft-3", "w-full", "w-2/3"],
  ["bg-speaker-soft-2", "w-5/6"],
  ["bg-speaker-soft-1", "w-11/12", "w-1/3"],
  ["bg-speaker-soft-4", "w-2/3"],
];
const GROUPS = [
  { ground: "bg-item-decision-soft", line: "bg-item-decision-line" },
  { ground: "bg-item-task-soft", line: "bg-item-task-line" },
  { ground: "bg-item-risk-soft", line: "bg-item-risk-line" },
];

/** What was said turns into minutes: with every step one more part of them is written. */
export function TurningPicture({ written }: { written: number }) {
  const t = useTranslations("common.live.completion");
  return (
    <div
      role="img"
      aria-label={`${t("panelTranscript")} → ${t("panelMinutes")}`}
      className="mt-4 grid grid-cols-[1fr_40px_1fr] rounded-card bg-canvas text-ink-600 text-xs sm:px-4 sm:pt-3.5 sm:pb-4"
    >
      <span>{t("panelTranscript")}</span>
      <span />
      <span>{t("panelMinutes")}</span>
      <div className={LEAF}>
        {SAID.map(([colour, ...widths], index) => (
          <div key={String(index)} className="grid grid-cols-[18px_1fr] items-center gap-x-[7px] gap-y-1.5">
            <i className={`h-2 rounded-full ${colour}`} />
            {widths.map((width) => (
              <i key={width} className={`${BAR} ${width} col-start-2`} />
            ))}
          </div>
        ))}
      </div>
      <ArrowRightIcon size={18} className="mt-1.5 self-center justify-self-center text-ink-400" />
      <div className={LEAF}>
        <i className="h-[7px] w-2/5 rounded-full bg-ink-300" />
        <i className={BAR} />
        {GROUPS.map(({ ground, line }, index) => (
          <div
            key={ground}
            className={clsx(
              "grid h-[27px] content-center gap-[5px] rounded-tag px-[7px] transition-colors duration-500",
              index < written ? ground : "bg-ink-100",
            )}
          >
            {index < written && (
              <>
                <i className={`h-[5px] w-3/4 rounded-full ${line}`} />
                <i className={`h-[5px] w-1/2 rounded-full ${line}`} />
              </>
            )}
          </div>
        ))}
      </div>
    </div>
  );
}
