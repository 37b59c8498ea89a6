import { useLocale } from "use-intl";
import { WarningIcon } from "../../../icons";
import { useSelected } from "../../../lib/store";
import { useTranslations } from "../../../messages";
import { AppLink } from "../../../navigation/app-link";
import { Button, buttonLook, EditableTitle, Notice } from "../../../ui";
import { LiveFrame } from "../../live-view/live-frame";
import { LiveWords } from "../../live-view/live-words";
import type { LivePage } from "../live-page";
import { useSaveFailureText } from "../texts/use-save-failure-text";

/** The stop came to nothing. What was said stays readable, and can be saved again. */
export function LiveFailedView({ page }: { page: LivePage }) {
  const { recorder, meeting, edits } = page;
  const t = useTranslations("common.live");
  const locale = useLocale();
  const failure = useSaveFailureText(recorder);
  const isStopping = useSelected(recorder.state, (state) => state.isStopping);
  return (
    <LiveFrame
      head={<EditableTitle compact title={meeting.title} label={t("titleEdit")} onSave={edits.rename} />}
    >
      <div className="grid grid-rows-[auto_minmax(0,1fr)]">
        <section role="alert" className="flex flex-col items-center gap-3 px-6 pt-6 pb-5 text-center">
          <WarningIcon size={28} className="text-danger-600" />
          <h2 className="font-semibold">{t("lifecycle.capture.stopped")}</h2>
          {failure && <Notice tone="danger">{failure}</Notice>}
          <div className="flex flex-wrap justify-center gap-2">
            <Button
              type="button"
              variant="primary"
              size="lg"
              busy={isStopping}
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
        <div className="min-h-0">
          <LiveWords {...page} />
        </div>
      </div>
    </LiveFrame>
  );
}
