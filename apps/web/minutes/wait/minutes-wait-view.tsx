import { type ReactNode, useEffect, useState } from "react";
import { CheckIcon, SpinnerIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Button, Notice, useLostFocus } from "../../ui";
import { NotificationOffer } from "./notification-offer";
import { TurningPicture } from "./turning-picture";

/** From when on each step shows. The service doesn't tell how far it is, so nothing claims to be a measure. */
const STEPS = [
  { text: "stepRead", atMs: 0 },
  { text: "stepAnalyze", atMs: 8_000 },
  { text: "stepFinish", atMs: 30_000 },
] as const;
const SLOW_AFTER_MS = 180_000;

interface MinutesWaitViewProps {
  /** In ms since 1970 */
  startedAt: number;
  /** How many items the minutes have; null until they are there */
  items?: number | null;
  /** Somebody else was faster, and what was chosen here doesn't count. */
  isOvertaken?: boolean;
  /** Why there will be none */
  failure?: ReactNode;
  /** Without it another try would end the same way. */
  onRetry?: () => void;
  retryLabel?: string;
  extraAction?: ReactNode;
}

/** Minutes are being drafted, are done, or could not be made. */
export function MinutesWaitView(props: MinutesWaitViewProps) {
  const { startedAt, items = null, isOvertaken = false, failure, onRetry, retryLabel, extraAction } = props;
  const t = useTranslations("common.live.completion");
  return (
    <section aria-label={t("panelMinutes")} className="px-6 pt-12 pb-8 max-sm:px-4 max-sm:pt-6">
      <div className="mx-auto max-w-[30rem]">
        {failure ? (
          <>
            <header className="mb-4">
              <Title>{t("failedTitle")}</Title>
            </header>
            <Notice tone="danger" announce="alert">
              {failure}
            </Notice>
            <div className="mt-4 flex flex-wrap gap-2">
              {onRetry && (
                <Button type="button" variant="primary" size="lg" onClick={onRetry}>
                  {retryLabel ?? t("retryCreate")}
                </Button>
              )}
              {extraAction}
            </div>
          </>
        ) : (
          <Progress {...{ startedAt, items, isOvertaken, extraAction }} />
        )}
      </div>
    </section>
  );
}

function Title({ children }: { children: ReactNode }) {
  const heading = useLostFocus();
  return (
    <h2 ref={heading} tabIndex={-1} className="font-semibold text-lg outline-none">
      {children}
    </h2>
  );
}

interface ProgressProps {
  startedAt: number;
  items: number | null;
  isOvertaken: boolean;
  extraAction: ReactNode;
}

function Progress({ startedAt, items, isOvertaken, extraAction }: ProgressProps) {
  const t = useTranslations("common.live.completion");
  const elapsed = useElapsed(startedAt);
  const isReady = items !== null;
  const steps = isReady ? STEPS : STEPS.filter(({ atMs }) => elapsed >= atMs);
  return (
    <>
      <Title>{t(isReady ? "readyTitle" : "title")}</Title>
      <TurningPicture written={isReady ? STEPS.length : steps.length - 1} />
      <ol aria-live="polite" className="mt-3 min-h-[135px] divide-y divide-ink-200 font-medium">
        {steps.map(({ text }, index) => {
          const isDone = isReady || index < steps.length - 1;
          return (
            <li key={text} aria-current={isDone ? undefined : "step"} className="flex gap-3 py-[11px]">
              {isDone ? (
                <CheckIcon size={18} strokeWidth={2.2} className="mt-0.5 ml-px flex-none text-ok-600" />
              ) : (
                <SpinnerIcon size={18} strokeWidth={2.2} className="mt-0.5 ml-px flex-none text-brand-600" />
              )}
              {t(text)}
            </li>
          );
        })}
      </ol>
      <div className="phrase flex flex-col items-start gap-3.5 pt-3 text-ink-600">
        {isReady ? (
          <p role="status" className="font-medium text-ink-900">
            {items > 0 && t("readyItems", { n: items })}
          </p>
        ) : (
          <>
            {isOvertaken && <p role="status">{t("overtaken")}</p>}
            {elapsed >= SLOW_AFTER_MS && <p role="status">{t("slow")}</p>}
            <p>{t("footnote")}</p>
            <div className="flex flex-wrap items-center gap-2 max-sm:w-full">
              <NotificationOffer />
              {extraAction}
            </div>
          </>
        )}
      </div>
    </>
  );
}

/** Changes only when there is something new to show. */
function useElapsed(startedAt: number): number {
  const [now, setNow] = useState(Date.now);
  const elapsed = now - startedAt;
  const next = [...STEPS.map(({ atMs }) => atMs), SLOW_AFTER_MS].find((atMs) => atMs > elapsed);
  useEffect(() => {
    if (next === undefined) return;
    const timer = setTimeout(() => setNow(Date.now()), startedAt + next - Date.now());
    return () => clearTimeout(timer);
  }, [startedAt, next]);
  return elapsed;
}
