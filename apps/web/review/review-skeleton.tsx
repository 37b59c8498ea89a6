import { TwoSheets } from "../document/two-sheets";
import { useIsPhone } from "../lib/viewport";
import { useTranslations } from "../messages";
import { PaneHead } from "../transcript/read/pane-head";
import { Skeleton } from "../ui";

/** How far the lines of each speaker reach */
const TURNS = [
  ["w-[94%]", "w-[58%]"],
  ["w-[72%]"],
  ["w-[88%]", "w-[40%]"],
  ["w-[64%]"],
  ["w-[90%]", "w-[76%]"],
];

/** The shape of the review, until the meeting is there. */
export function ReviewSkeleton() {
  const t = useTranslations("common.review");
  const isPhone = useIsPhone();
  const minutes = (
    <div className="w-full max-w-[43rem] space-y-3.5">
      <Skeleton className="h-[18px] w-[46%]" />
      <Skeleton className="h-[18px] w-[62%]" />
      <Skeleton className="mt-9 h-5 w-[18%]" />
      <Skeleton className="h-4" />
      <Skeleton className="h-4 w-[84%]" />
      <Skeleton className="mt-9 h-[132px]" />
      <Skeleton className="h-[82px]" />
      <Skeleton className="h-[156px]" />
    </div>
  );
  if (isPhone)
    return (
      <div aria-busy="true" className="min-h-full bg-surface p-4">
        {minutes}
      </div>
    );
  return (
    <div aria-busy="true" data-full-bleed="" className="flex flex-col md:h-full">
      <div className="flex min-h-[68px] flex-none items-center gap-1.5 pr-4 pb-2 pl-5">
        <div className="mr-auto space-y-2.5">
          <Skeleton className="h-5 w-80 bg-ink-200" />
          <Skeleton className="h-4 w-50 bg-ink-200" />
        </div>
        <Skeleton className="h-9 w-15 bg-ink-200" />
        <Skeleton className="h-9 w-58 bg-ink-200" />
      </div>
      <TwoSheets
        minutes={
          <>
            <div className="flex min-h-12 flex-none items-center border-ink-200 border-b px-7">
              <h2 className="font-semibold">{t("tabMinutes")}</h2>
            </div>
            <div className="overflow-hidden px-7 pt-[30px]">{minutes}</div>
          </>
        }
        transcript={
          <>
            <PaneHead phone={false} panelId="" tools={null} />
            <div className="flex flex-none items-center gap-2.5 border-ink-200 border-b py-[9px] pr-14 pl-3.5">
              <Skeleton className="size-10 rounded-pill!" />
              <Skeleton className="h-2 flex-1" />
            </div>
            <div className="space-y-2.5 overflow-hidden px-[18px] pt-1">
              {TURNS.map((lines) => (
                <div key={lines.join()} className="space-y-2.5 pt-3">
                  <Skeleton className="h-[22px] w-23 rounded-pill!" />
                  {lines.map((width) => (
                    <Skeleton key={width} className={`h-4 ${width}`} />
                  ))}
                </div>
              ))}
            </div>
          </>
        }
      />
    </div>
  );
}
