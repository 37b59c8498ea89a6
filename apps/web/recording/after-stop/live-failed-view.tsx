import { useLocale } from "use-intl";
import { useSelected } from "../../lib/store";
import { useTranslations } from "../../messages";
import { AppLink } from "../../navigation/app-link";
import { LiveFrame } from "../../recording-parts/live-view/live-frame";
import { LiveWords } from "../../recording-parts/live-view/live-words";
import { Button, buttonLook, EditableTitle, Notice } from "../../ui";
import { useSaveFailureText } from "../errors/use-save-failure-text";
import type { LivePage } from "../live-page";
import { canStop } from "../recorder/what-can-be-done";

/** The stop came to nothing. What was said stays readable, and can be saved again. */
export function LiveFailedView({ page }: { page: LivePage }) {
  const { recorder, meeting, edits } = page;
  const t = useTranslations("common.live");
  const locale = useLocale();
  const failure = useSaveFailureText(recorder);
  const canRetry = useSelected(recorder.state, canStop);
  return (
    <LiveFrame
      head={<EditableTitle compact title={meeting.title} label={t("titleEdit")} onSave={edits.rename} />}
    >
      <div className="grid grid-rows-[auto_minmax(0,1fr)]">
        <div className="mx-auto w-full max-w-4xl px-22 pt-2 pb-3 max-md:px-4">
          <section role="alert" className="flex flex-col gap-4 rounded-float bg-surface p-6 shadow-card">
            <h2 className="font-semibold text-md">{t("lifecycle.capture.stopped")}</h2>
            {failure && <Notice tone="danger">{failure}</Notice>}
            <div className="flex flex-wrap gap-2">
              <Button
                type="button"
                variant="primary"
                size="lg"
                busy={!canRetry}
                onClick={() => void recorder.retryStop()}
              >
                {t("completionRetry")}
              </Button>
              {/* What is not saved yet is asked about first: the page guards its links. */}
              <AppLink href={`/${locale}/meetings`} {...buttonLook({ size: "lg" })}>
                {t("backToMeetings")}
              </AppLink>
            </div>
          </section>
        </div>
        <div className="min-h-0">
          <LiveWords {...page} />
        </div>
      </div>
    </LiveFrame>
  );
}
