import { HelpSolveLink } from "../../help-articles";
import { useTranslations } from "../../messages";
import { NoticeAction } from "../../ui";
import type { LiveRecorder } from "../recorder/create-live-recorder";
import type { CaptureTarget } from "../recorder/live-state";
import { focusSources } from "../sources/focus-sources";

interface NewsActionsProps {
  recorder: LiveRecorder;
  code: string;
  /** What can be tried again, while it records */
  retry?: CaptureTarget;
  onDone: () => void;
}

/** What can be done about a failure that a short message tells. */
export function NewsActions({ recorder, code, retry, onDone }: NewsActionsProps) {
  const t = useTranslations("common.live");
  const tryAgain = async () => {
    if (recorder.state.getState().phase !== "recording") return;
    // A new failure has its own message.
    onDone();
    await recorder.retryConnection(retry);
    // The button went with its message.
    focusSources();
  };
  return (
    <>
      {retry && <NoticeAction onClick={() => void tryAgain()}>{t("connectRetry")}</NoticeAction>}
      <HelpSolveLink messageKey={`common.live.lifecycle.errors.${code}`} />
    </>
  );
}
