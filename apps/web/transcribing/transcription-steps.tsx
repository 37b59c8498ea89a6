import type { ReactNode } from "react";
import { CheckIcon, SpinnerIcon } from "../icons";
import { useTranslations } from "../messages";
import { Panel, useLostFocus } from "../ui";

interface TranscriptionStep {
  title: string;
  /** What is being worked on, or how long it takes */
  detail?: ReactNode;
  state: "done" | "running" | "waiting";
}

interface TranscriptionStepsProps {
  /** The page has a heading of its own */
  isBelowTitle?: boolean;
  title: string;
  lede: string;
  steps: readonly TranscriptionStep[];
  /** What the member may do meanwhile */
  children: ReactNode;
}

/** On the way to a transcript: from a file or from a bot. */
export function TranscriptionSteps({
  isBelowTitle = false,
  title,
  lede,
  steps,
  children,
}: TranscriptionStepsProps) {
  const Heading = isBelowTitle ? "h2" : "h1";
  const t = useTranslations("common.live.completion");
  const heading = useLostFocus();
  return (
    <div className="mx-auto w-full max-w-[35rem] pt-4 pb-6 max-sm:px-4 max-sm:pt-0">
      <header>
        <Heading
          ref={heading}
          tabIndex={-1}
          className={`font-semibold outline-none ${isBelowTitle ? "text-md" : "text-lg"}`}
        >
          {title}
        </Heading>
        <p className="phrase mt-0.5 text-ink-600">{lede}</p>
      </header>
      <Panel className="mt-4 px-6 pt-2.5 pb-5.5 max-sm:px-4">
        <ol aria-live="polite" className="divide-y divide-ink-200">
          {steps.map((step) => (
            <li
              key={step.title}
              aria-current={step.state === "running" ? "step" : undefined}
              className="flex gap-3 py-3"
            >
              <span className="mt-0.5 grid size-5 flex-none place-content-center">{MARKS[step.state]}</span>
              <div className="min-w-0 flex-1">
                <p className={step.state === "waiting" ? "text-ink-700" : "font-semibold"}>{step.title}</p>
                {step.detail && <div className="wrap-anywhere text-ink-600 text-xs">{step.detail}</div>}
              </div>
              {step.state === "running" && (
                <span className="font-semibold text-xs leading-5">{t("processing")}</span>
              )}
              {step.state === "done" && <span className="text-ink-600 text-xs leading-5">{t("done")}</span>}
            </li>
          ))}
        </ol>
        {children}
      </Panel>
    </div>
  );
}

const MARKS = {
  done: <CheckIcon size={18} strokeWidth={2.2} className="text-ok-600" />,
  running: <SpinnerIcon size={18} strokeWidth={2.2} className="animate-spin text-brand-600" />,
  waiting: <i className="size-3.5 rounded-full border border-ink-500" />,
};
