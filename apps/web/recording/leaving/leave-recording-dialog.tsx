import { type ReactNode, useEffect, useRef, useState } from "react";
import { isAppLocale } from "../../lib/locales";
import { useSelected } from "../../lib/store";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import type { WayOut } from "../../navigation/leaving/at-stake";
import { AlertDialog, Button, type ButtonLook, Notice, ProgressBar } from "../../ui";
import { useSaveFailureText } from "../errors/use-save-failure-text";
import type { LiveRecorder } from "../recorder/create-live-recorder";
import { canStop } from "../recorder/what-can-be-done";
import { deliveredPercent, isRestKept, type LeaveForm, leaveFormOf } from "./leave-forms";

interface LeaveRecordingDialogProps {
  recorder: LiveRecorder;
  way: WayOut;
  onStay: () => void;
  /** Leaves at once */
  onLeave: () => void;
  /** Ends the recording first */
  onStopAndLeave: () => void;
}

interface Choice {
  text: string;
  variant: ButtonLook["variant"];
}

interface Form {
  title: string;
  stay: Choice;
  leave: Choice | null;
  /** What becomes of the rest of the meeting when its member leaves */
  rest?: "leaveRest" | "discardUnsaved";
}

/** The rest is sent from this computer, whoever waits for it. */
const LATER = {
  stay: { text: "stayHere", variant: "primary" },
  leave: { text: "leaveNow", variant: "default" },
  rest: "leaveRest",
} as const;

/** The title and the ways out. The first button always stays. */
const FORMS = {
  recording: {
    title: "leaveTitle",
    stay: { text: "stay", variant: "default" },
    leave: { text: "stopLeave", variant: "danger" },
  },
  "transcript-saving": {
    title: "transcriptSavingTitle",
    stay: { text: "stayHere", variant: "primary" },
    leave: null,
  },
  "transcript-later": { title: "transcriptSavingTitle", ...LATER },
  "transcript-failed-later": { title: "transcriptFailedTitle", ...LATER },
  "audio-sending-later": { title: "audioSendingTitle", ...LATER },
  "audio-failed-later": { title: "audioFailedTitle", ...LATER },
  "transcript-failed": {
    title: "transcriptFailedTitle",
    stay: { text: "stayHere", variant: "primary" },
    leave: { text: "leaveWithoutTranscript", variant: "danger" },
    rest: "discardUnsaved",
  },
  "audio-sending": {
    title: "audioSendingTitle",
    stay: { text: "stayHere", variant: "primary" },
    leave: { text: "leaveWithoutAudio", variant: "danger" },
    rest: "discardUnsaved",
  },
  "audio-failed": {
    title: "audioFailedTitle",
    stay: { text: "stayHere", variant: "primary" },
    leave: { text: "leaveWithoutAudio", variant: "danger" },
    rest: "discardUnsaved",
  },
  "audio-sent": {
    title: "audioSentTitle",
    stay: { text: "stayHere", variant: "default" },
    leave: { text: "leaveNow", variant: "primary" },
  },
  saved: {
    title: "savedTitle",
    stay: { text: "stayHere", variant: "default" },
    leave: { text: "leaveNow", variant: "primary" },
  },
} as const satisfies Record<LeaveForm, Form>;
/** The page stays, and nobody expects that to end a meeting. */
const ANOTHER_LANGUAGE = {
  title: "languageTitle",
  stay: FORMS.recording.stay,
  leave: { text: "stopForLanguage", variant: "danger" },
} as const;
/** Mostly it is a matter of a moment, for which nobody needs a choice. */
const SAVING_MS = 3000;

/** Says what leaving would mean, while the meeting is being saved behind it. */
export function LeaveRecordingDialog({
  recorder,
  way,
  onStay,
  onLeave,
  onStopAndLeave,
}: LeaveRecordingDialogProps) {
  const t = useTranslations("common.live.lifecycle");
  const form = useLeaveForm(recorder);
  const mayStop = useSelected(recorder.state, canStop);
  const stayButton = useRef<HTMLButtonElement>(null);
  // The button that was pressed may be gone in the next form.
  // biome-ignore lint/correctness/useExhaustiveDependencies: another form is another question
  useEffect(() => stayButton.current?.focus(), [form]);

  const { title, stay, leave } = form === "recording" && isAppLocale(way) ? ANOTHER_LANGUAGE : FORMS[form];
  const onGo = () => {
    if (form === "recording") return onStopAndLeave();
    const { rest }: Form = FORMS[form];
    if (rest) recorder[rest]();
    onLeave();
  };
  return (
    <AlertDialog
      hanging
      title={t(title)}
      closeLabel={t("cancel")}
      onClose={onStay}
      footer={
        <div className="flex flex-wrap justify-end gap-2">
          <Button
            ref={stayButton}
            type="button"
            size="lg"
            variant={stay.variant}
            data-autofocus=""
            onClick={onStay}
          >
            {t(stay.text)}
          </Button>
          {leave && (
            <Button
              type="button"
              size="lg"
              variant={leave.variant}
              disabled={form === "recording" && !mayStop}
              onClick={onGo}
            >
              {t(leave.text)}
            </Button>
          )}
        </div>
      }
    >
      <div className="phrase flex flex-col gap-3 text-ink-700">
        <Body form={form} way={way} recorder={recorder} />
      </div>
    </AlertDialog>
  );
}

/** The next meeting may begin before the last words of this one are there. */
function useLeaveForm({ state }: LiveRecorder): LeaveForm {
  const form = useSelected(state, leaveFormOf);
  const isKept = useSelected(state, isRestKept);
  const [isLong, setLong] = useState(false);
  const isSaving = form === "transcript-saving";
  useEffect(() => {
    if (!isSaving) return;
    const timer = setTimeout(() => setLong(true), SAVING_MS);
    return () => clearTimeout(timer);
  }, [isSaving]);
  return isSaving && isLong && isKept ? "transcript-later" : form;
}

interface BodyProps extends Pick<LeaveRecordingDialogProps, "recorder" | "way"> {
  form: LeaveForm;
}

function Body({ form, way, recorder }: BodyProps): ReactNode {
  const live = useTranslations("common.live");
  const t = useTranslations("common.live.lifecycle");
  const pending = useSelected(recorder.state, (state) => state.transcript.pending);
  const failure = useSaveFailureText(recorder);
  const here = t(useIsPhone() ? "outage.hereOnPhone" : "outage.here");
  switch (form) {
    case "recording":
      return (
        <>
          <WhatWasPressed way={way} />
          <p>{t("leaveMinutes")}</p>
          {failure && <Notice tone="danger">{failure}</Notice>}
        </>
      );
    case "transcript-saving":
      return <p>{t("transcriptSavingBody")}</p>;
    case "transcript-later":
      return <p>{t("transcriptLaterBody", { here })}</p>;
    case "transcript-failed-later":
      return <p>{t("transcriptKeptBody", { here })}</p>;
    case "transcript-failed":
      return (
        <Notice tone="warn">
          {pending > 0 ? t("transcriptFailedBody", { count: pending }) : t("transcriptFailedBodyNone")}
        </Notice>
      );
    case "audio-sending":
      return (
        <>
          <p>{t("audioSendingBody")}</p>
          <Progress recorder={recorder} />
          <Notice tone="warn">{t("audioDiscardWarning")}</Notice>
        </>
      );
    case "audio-sending-later":
      return (
        <>
          <p>{t("audioKeptBody", { here })}</p>
          <Progress recorder={recorder} />
        </>
      );
    case "audio-failed-later":
      return <p>{t("audioKeptBody", { here })}</p>;
    case "audio-failed":
      return (
        <>
          <p>{live("audioSaveFailed")}</p>
          <Notice tone="warn">{t("audioDiscardWarning")}</Notice>
        </>
      );
    case "audio-sent":
      return <p>{t("audioSentBody")}</p>;
    case "saved":
      return <p>{t("savedBody")}</p>;
  }
}

function WhatWasPressed({ way }: Pick<BodyProps, "way">) {
  const t = useTranslations("common.live.lifecycle");
  const settings = useTranslations("settings");
  if (isAppLocale(way))
    return (
      <p>
        {t.rich("languageBody", {
          language: settings(`locale.${way}`),
          name: (chunks) => <span lang={way}>{chunks}</span>,
        })}
      </p>
    );
  return (
    <>
      {way !== "page" && <p className="font-medium text-ink-900">{t(`leaveBy.${way}`)}</p>}
      <p>{t("leaveBody")}</p>
    </>
  );
}

function Progress({ recorder }: { recorder: LiveRecorder }) {
  const t = useTranslations("common.live.lifecycle");
  const percent = useSelected(recorder.state, deliveredPercent);
  return (
    <div>
      <ProgressBar label={t("audioSendingTitle")} percent={percent} />
      <p className="num mt-1.5 text-ink-600 text-xs">{t("audioSendingProgress", { percent })}</p>
    </div>
  );
}
