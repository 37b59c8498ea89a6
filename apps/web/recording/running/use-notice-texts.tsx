import type { ReactNode } from "react";
import { HelpSolveLink } from "../../help-articles";
import { formatClockTime, useDisplayTimeZone } from "../../lib/format";
import { formatRecordingTime } from "../../lib/format-recording-time";
import { useSelected } from "../../lib/store";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import type { AudioPersistenceStatus } from "../../recording-engine/audio-upload/audio-persistence-status";
import { type CaptureSourceKind, usesMicrophone } from "../../recording-engine/capture/capture-mode";
import { HOLD_MS } from "../../recording-engine/pcm/pcm-frame-queue";
import { NoticeAction, type NoticeTone } from "../../ui";
import { useLiveErrorText } from "../errors/use-live-error-text";
import type { LiveRecorder } from "../recorder/create-live-recorder";
import { focusSources } from "../sources/focus-sources";
import type { LiveNotice } from "./live-notices";
import { outageText } from "./outage-text";

interface NoticeText {
  tone: NoticeTone;
  text: ReactNode;
  actions?: ReactNode;
}

/** So long a lost connection costs no words, with some time to get them. */
const HELD_MINUTES = 50;
/** The same where this computer's disk takes nothing. */
const HELD_IN_MEMORY_MINUTES = HOLD_MS / 60_000;

/** The notices of a recording in words, with what can be done about them. `onStop`: for places that ask first. */
export function useNoticeTexts(
  recorder: LiveRecorder,
  onStop: () => void = () => void recorder.stop(),
): (notice: LiveNotice) => NoticeText {
  const t = useTranslations("common.live");
  const minutes = useTranslations("common.sttMinutes");
  const zone = useDisplayTimeZone();
  const errorText = useLiveErrorText();
  const lifecycle = useSelected(recorder.state, (state) => state.lifecycle);
  const mode = useSelected(recorder.state, (state) => state.mode);
  const here = t(useIsPhone() ? "lifecycle.outage.hereOnPhone" : "lifecycle.outage.here");

  const resume = <NoticeAction onClick={() => void recorder.togglePause()}>{t("resume")}</NoticeAction>;
  const connect = async (kind: CaptureSourceKind) => {
    if (await recorder.retryConnection({ kind })) focusSources();
  };
  const withState = (text: ReactNode) => (
    <>
      <b className="font-semibold">{t(`lifecycle.state.${lifecycle}`)}</b> · {text}
    </>
  );
  const audioText = ({ state, reason }: AudioPersistenceStatus) =>
    state === "unavailable"
      ? t(reason === "recording_unavailable" ? "audioCannotBeSaved" : "audioNotSaved")
      : t(`audioSaving.${state}`);

  return (notice) => {
    switch (notice.kind) {
      case "paused": {
        const { secondsLeft } = notice;
        return {
          tone: secondsLeft && secondsLeft < 60 ? "warn" : "info",
          text: withState(
            secondsLeft ? (
              <KeptFor seconds={secondsLeft} />
            ) : (
              t(secondsLeft === 0 ? "pauseCold" : "pauseOffline")
            ),
          ),
          actions: notice.canResume && resume,
        };
      }
      case "silence":
        return {
          tone: "warn",
          text: t("silenceWarn", { min: notice.minutesLeft }),
          actions: <NoticeAction onClick={recorder.extendSilence}>{t("silenceContinue")}</NoticeAction>,
        };
      case "presence":
        return {
          tone: "warn",
          text: t("presenceAsk"),
          actions: (
            <>
              <NoticeAction onClick={recorder.confirmPresence}>{t("presenceContinue")}</NoticeAction>
              <NoticeAction onClick={onStop}>{t("presenceStop")}</NoticeAction>
            </>
          ),
        };
      case "hold":
        return {
          tone: "warn",
          text: t("pauseWarn", { min: notice.minutes, left: notice.minutesLeft }),
          actions: <NoticeAction onClick={recorder.extendHold}>{t("pauseContinue")}</NoticeAction>,
        };
      case "grace":
        return {
          tone: "warn",
          text: minutes("graceActive", { time: formatClockTime(notice.endsAt, zone) }),
        };
      case "muted":
        return { tone: "warn", text: t("sourceMuted") };
      case "no-system-audio":
        return {
          tone: "warn",
          text: t("resumedWithoutPcAudio"),
          actions: (
            <NoticeAction busy={notice.isConnecting} onClick={() => void connect("display")}>
              {t("retryPcAudio")}
            </NoticeAction>
          ),
        };
      case "no-microphone":
        return {
          tone: "warn",
          text: t(`micFallback.${notice.code}`, { kind: t("sourceLabel_pc") }),
          actions: (
            <>
              <NoticeAction busy={notice.isConnecting} onClick={() => void connect("mic")}>
                {t("micFallback.retry")}
              </NoticeAction>
              <HelpSolveLink messageKey={`common.live.micFallback.${notice.code}`} />
            </>
          ),
        };
      case "transcript": {
        const message = notice.isRefused ? "lifecycle.transcriptFailedBody" : "lifecycle.saveError";
        return {
          tone: "danger",
          text: t(message, { count: notice.pending }),
          actions: (
            <>
              {notice.canResume && resume}
              <HelpSolveLink messageKey={`common.live.${message}`} />
            </>
          ),
        };
      }
      case "audio":
        return { tone: "warn", text: audioText(notice.status) };
      case "sound-missing":
        return {
          tone: "warn",
          text: t("audioSaving.missing", { time: formatClockTime(notice.since, zone) }),
        };
      case "sound-late":
        return { tone: "info", text: t("audioSaving.late", { here }) };
      case "reconnecting": {
        const holding = usesMicrophone(mode) ? "holdingMic" : "holding";
        return {
          tone: "warn",
          text: withState(
            notice.isHolding
              ? t(`lifecycle.heldAudio.${holding}`, { minutes: HELD_MINUTES })
              : t("lifecycle.capture.reconnecting"),
          ),
        };
      }
      case "outage": {
        const { since, wordsEndAt, isTooLate } = notice;
        const text = t(`lifecycle.outage.${outageText(notice)}`, {
          time: formatClockTime(since, zone),
          end: wordsEndAt ? formatClockTime(wordsEndAt, zone) : "",
          here,
        });
        return {
          tone: isTooLate ? "danger" : "warn",
          text: (
            <>
              <b className="font-semibold">{t("lifecycle.outage.state")}</b> · {text}
            </>
          ),
        };
      }
      case "unkept":
        return {
          tone: "danger",
          text: withState(t("lifecycle.outage.unkept", { minutes: HELD_IN_MEMORY_MINUTES, here })),
          actions: <HelpSolveLink messageKey="common.live.lifecycle.outage.unkept" />,
        };
      case "full":
        return {
          tone: "danger",
          text: t("lifecycle.outage.full", { time: formatClockTime(notice.since, zone), here }),
          actions: (
            <>
              {resume}
              <HelpSolveLink messageKey="common.live.lifecycle.outage.full" />
            </>
          ),
        };
      case "catching-up": {
        const { minutesLeft } = notice;
        const text =
          minutesLeft > 0
            ? t("lifecycle.outage.catchingUp", { minutes: minutesLeft })
            : t("lifecycle.heldAudio.catchingUp");
        return { tone: "info", text };
      }
      case "error":
        return {
          tone: "danger",
          text: errorText.recording(notice.code),
          actions: (
            <>
              {notice.canResume && resume}
              <HelpSolveLink messageKey={errorText.nameOf(notice.code, "recordError")} />
            </>
          ),
        };
    }
  };
}

/** A clock inside of a sentence: it is read with the sentence, and not again with every second. */
function KeptFor({ seconds }: { seconds: number }) {
  const t = useTranslations("common.live");
  const [before, after] = t("pauseWarm", { time: "\n" }).split("\n");
  return (
    <>
      {before}
      <span role="timer">{formatRecordingTime(seconds * 1000)}</span>
      {after}
    </>
  );
}
