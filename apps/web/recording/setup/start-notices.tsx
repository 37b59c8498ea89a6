import type { ReactNode } from "react";
import { HelpSolveLink } from "../../help-articles";
import { useSelected } from "../../lib/store";
import { useTranslations } from "../../messages";
import { QuotaNotices } from "../../minutes/quota/quota-notices";
import { useMyQuota } from "../../service/usage";
import { Notice, NoticeAction } from "../../ui";
import { captureKeyOf, useLiveErrorText } from "../errors/use-live-error-text";
import type { LivePage } from "../live-page";
import type { LiveRecorder } from "../recorder/create-live-recorder";
import { useIsConnecting, useIsSeatMissing } from "./use-can-start";

export const FALLBACK_NOTICE_ID = "live-mic-fallback";

/** These have a place of their own. */
const SHOWN_ELSEWHERE = ["seat_required", "stt_minutes_exhausted"];

/** Why the recording didn't begin. */
export function StartErrorNotice({ recorder }: Pick<LivePage, "recorder">) {
  const text = useLiveErrorText();
  const error = useSelected(recorder.state, (state) => state.error);
  if (!error || SHOWN_ELSEWHERE.includes(error)) return null;
  return (
    <Notice
      tone="danger"
      layout="row"
      announce="alert"
      actions={<HelpSolveLink messageKey={text.nameOf(error, "startError")} />}
    >
      {text.start(error)}
    </Notice>
  );
}

interface SeatOrQuotaNoticeProps extends Pick<LivePage, "recorder" | "newContext"> {
  stacked?: boolean;
}

/** Without a seat there is nothing to use up. */
export function SeatOrQuotaNotice({ recorder, newContext, stacked }: SeatOrQuotaNoticeProps) {
  const t = useTranslations("common.live");
  return useIsSeatMissing({ recorder, newContext }) ? (
    <Notice tone="warn">{t("seatRequired")}</Notice>
  ) : (
    <QuotaNotice recorder={recorder} stacked={stacked} />
  );
}

interface QuotaNoticeProps extends Pick<LivePage, "recorder"> {
  stacked?: boolean;
}

/** What is used up, or soon will be. */
export function QuotaNotice({ recorder, stacked }: QuotaNoticeProps) {
  const t = useTranslations("common.sttMinutes");
  const quota = useMyQuota();
  const isExhausted = useSelected(recorder.state, ({ error }) => error === "stt_minutes_exhausted");
  return isExhausted ? (
    <Notice tone="warn">{t("exhausted")}</Notice>
  ) : (
    <QuotaNotices quota={quota} stacked={stacked} />
  );
}

/** Why a source could not be connected, and the ways out. */
export function useCaptureError(
  recorder: LiveRecorder,
): { code: string; text: string; actions: ReactNode } | null {
  const text = useLiveErrorText();
  const code = useSelected(recorder.preparation, ({ error }) => error);
  if (!code) return null;
  return {
    code,
    text: text.capture(code),
    actions: (
      <>
        <RetryAction recorder={recorder} />
        <HelpSolveLink messageKey={`common.live.audioGuide.errors.${captureKeyOf(code)}`} />
      </>
    ),
  };
}

const START = "[data-audio-start]:not(:disabled)";
const RETRY = "[data-connect-retry] button";

/** What was pressed goes with its notice; this leads to what is pressed next. */
const focusLast = (buttons: string) => [...document.querySelectorAll<HTMLElement>(buttons)].at(-1)?.focus();

function RetryAction({ recorder }: { recorder: LiveRecorder }) {
  const t = useTranslations("common.live");
  const isBusy = useIsConnecting(recorder);
  const retry = async () => focusLast((await recorder.retryConnection()) ? START : RETRY);
  return (
    <span data-connect-retry="" className="contents">
      <NoticeAction busy={isBusy} onClick={() => void retry()}>
        {t("connectRetry")}
      </NoticeAction>
    </span>
  );
}

/** The computer's sound alone will be recorded, unless the member does something about it. */
export function MicFallbackNotice({ recorder }: Pick<LivePage, "recorder">) {
  const t = useTranslations("common.live");
  const code = useSelected(recorder.state, ({ micFallback }) => micFallback);
  const isBusy = useIsConnecting(recorder);
  if (!code) return null;
  const retry = async () => {
    if ((await recorder.retryMicrophone()) !== undefined) focusLast(START);
  };
  return (
    <div id={FALLBACK_NOTICE_ID}>
      <Notice
        tone="warn"
        layout="row"
        actions={
          <>
            <NoticeAction busy={isBusy} onClick={() => void retry()}>
              {t("micFallback.retry")}
            </NoticeAction>
            <HelpSolveLink messageKey={`common.live.micFallback.${code}`} />
          </>
        }
      >
        {t(`micFallback.${code}`, { kind: t("sourceLabel_pc") })}
      </Notice>
    </div>
  );
}
