import { clsx } from "clsx";
import { CheckIcon } from "../../icons";
import { useTranslations } from "../../messages";

const STEPS = ["create.step1", "create.step2"] as const;

/** How far a template from notes has come. */
export function CreationSteps({ current, className }: { current: 1 | 2; className?: string }) {
  const t = useTranslations("settings.templateScreens");
  return (
    <ol
      aria-label={t("create.steps")}
      className={clsx("flex flex-wrap items-center gap-x-2.5 border-ink-200 border-b px-6 py-2.5", className)}
    >
      {STEPS.map((step, index) => {
        const isCurrent = index + 1 === current;
        return (
          <li
            key={step}
            aria-current={isCurrent ? "step" : undefined}
            className={clsx(
              "flex items-center gap-2.5 not-first:before:h-px not-first:before:w-7 not-first:before:bg-ink-300",
              isCurrent ? "font-semibold" : "text-ink-600",
            )}
          >
            {`${index + 1}. ${t(step)}`}
          </li>
        );
      })}
    </ol>
  );
}

/** Above the template that the AI has made, for whoever looks through it. */
export function NotesReviewIntro({ fileName }: { fileName: string }) {
  const t = useTranslations("settings.templateScreens");
  return (
    <>
      <CreationSteps current={2} className="max-sm:px-4" />
      <p role="status" className="phrase flex items-start gap-2.5 bg-ok-50 px-4 py-2.5 text-ok-700 sm:px-6">
        <CheckIcon className="mt-1 flex-none" />
        {t("create.aiDone", { file: fileName })}
      </p>
    </>
  );
}
