import type { RecordingRecoveryInfo } from "@rurove/api-client/resources/recording";
import type { NewSessionContext } from "@rurove/api-client/resources/sessions";
import { clsx } from "clsx";
import { type ReactNode, useEffect, useEffectEvent, useState } from "react";
import { useLocale } from "use-intl";
import type { FolderOption } from "../../folder-choice/folder-choice";
import { WarningIcon } from "../../icons";
import { formatClockTime, formatDateTimeForLocale, useDisplayTimeZone } from "../../lib/format";
import { reviewPath } from "../../lib/paths";
import { dateInTimeZone, todayInTimeZone } from "../../lib/time-zone";
import { useTranslations } from "../../messages";
import { AppLink } from "../../navigation/app-link";
import { useAppRouter } from "../../navigation/route-context";
import { throwNotFound } from "../../navigation/signals";
import { useMissingWords } from "../../transcript/read/use-missing-words";
import { AlertDialog, Button, Card, DialogActions, Notice, StatusDot } from "../../ui";
import { LiveRecordingPage } from "../live-recording-page";
import { useSecondPress } from "../use-second-press";
import { type RecoveryFailure, useRecovery } from "./use-recovery";

interface RecordingRecoveryPageProps {
  sessionId: string;
  /** The member has already said that it shall go on */
  atOnce?: boolean;
  projects: readonly FolderOption[];
  newContext: NewSessionContext;
}

/** Where a recording is found again that its page lost: to go on with it, or to finish it with what was saved. */
export function RecordingRecoveryPage({
  sessionId,
  atOnce = false,
  projects,
  newContext,
}: RecordingRecoveryPageProps) {
  const router = useAppRouter();
  const locale = useLocale();
  const [resumed, setResumed] = useState<RecordingRecoveryInfo | null>(null);
  useSecondPress(resumed ? "live" : "found");
  if (resumed) {
    return (
      <LiveRecordingPage
        projects={projects}
        newContext={newContext}
        initialProjectId={resumed.project_id}
        resumeSession={resumed}
      />
    );
  }
  return (
    <InterruptedRecording
      sessionId={sessionId}
      atOnce={atOnce}
      onOver={() => router.replace(reviewPath(locale, sessionId))}
      onResume={setResumed}
    />
  );
}

interface InterruptedRecordingProps {
  sessionId: string;
  atOnce: boolean;
  onOver: () => void;
  onResume: (recording: RecordingRecoveryInfo) => void;
}

function InterruptedRecording({ atOnce, onResume, ...options }: InterruptedRecordingProps) {
  const t = useTranslations("common.live.lifecycle");
  const locale = useLocale();
  const { recording, hasWordsComing, isMissing, isUnreachable, isWorking, failure, finish } =
    useRecovery(options);
  const [asked, setAsked] = useState<"resume" | "finish" | null>(null);
  const isOpen = recording?.session_status === "recording";
  const isLocked = !recording || recording.lease_active || isUnreachable || isWorking;
  const canResume = isOpen && recording.can_control && !isLocked;
  const resume = () => {
    if (recording?.state === "unknown") setAsked("resume");
    else if (recording) onResume(recording);
  };
  const [isWanted, setWanted] = useState(atOnce);
  const resumeAsWanted = useEffectEvent(() => {
    setWanted(false);
    resume();
  });
  useEffect(() => {
    if (isWanted && canResume) resumeAsWanted();
  }, [isWanted, canResume]);
  // Somebody else's, or deleted: the service doesn't say which.
  if (isMissing) throwNotFound();
  // Only who has to wait sees what for.
  if (isWanted && (canResume || !(recording || isUnreachable))) return null;

  return (
    <div className="grid justify-items-center px-4 pb-4">
      <Card className="mt-[7vh] w-full max-w-160 px-8 pt-7 pb-6 max-sm:mt-2 max-sm:px-4">
        <h1 className="wrap-anywhere font-semibold text-lg">{recording?.title ?? t("recoveryTitle")}</h1>
        {recording && <RecordingFacts {...{ recording, hasWordsComing }} />}
        <div aria-live="polite" className="mt-4 flex flex-col gap-2 empty:hidden">
          {isUnreachable && <Notice tone="warn">{t("statusUnavailable")}</Notice>}
          {failure && <FailureNotice failure={failure} />}
        </div>
        <div className="mt-6 flex flex-wrap items-center gap-2">
          {recording?.can_control === false && <p className="phrase text-ink-700">{t("creatorOnly")}</p>}
          {recording?.can_control && isOpen && (
            <>
              <Button type="button" variant="primary" size="lg" disabled={isLocked} onClick={resume}>
                {t("resumeRecording")}
              </Button>
              <Button
                type="button"
                size="lg"
                disabled={isLocked || hasWordsComing}
                onClick={() => setAsked("finish")}
              >
                {t(isWorking ? "pipeline.generating" : "finishSaved")}
              </Button>
            </>
          )}
          {recording?.can_control && !isOpen && (
            <Button
              type="button"
              variant="primary"
              size="lg"
              disabled={isLocked}
              onClick={() => void finish()}
            >
              {t(isWorking ? "pipeline.generating" : "retryGeneration")}
            </Button>
          )}
          <AppLink href={`/${locale}/meetings`} className="ml-auto text-brand-700 hover:underline">
            {t("back")}
          </AppLink>
        </div>
      </Card>
      {asked === "resume" && recording && (
        <Question
          title={t("resumeRecording")}
          confirmLabel={t("resumeRecording")}
          onClose={() => setAsked(null)}
          onConfirm={() => onResume(recording)}
        >
          {t("legacyResumeBody")}
        </Question>
      )}
      {asked === "finish" && (
        <Question
          title={t("finishSaved")}
          confirmLabel={t("finishSaved")}
          onClose={() => setAsked(null)}
          onConfirm={() => {
            setAsked(null);
            void finish();
          }}
        >
          {t("finishBody")}
        </Question>
      )}
    </div>
  );
}

interface RecordingFactsProps {
  recording: RecordingRecoveryInfo;
  /** What was said last is being transcribed */
  hasWordsComing: boolean;
}

function RecordingFacts({ recording, hasWordsComing }: RecordingFactsProps) {
  const t = useTranslations("common.live.lifecycle");
  const isOpen = recording.session_status === "recording";
  const isElsewhere = isOpen && recording.lease_active;
  const seenAt = useSeenAt(recording.recorder_seen_at);
  const missingWords = useMissingWords(recording.session_id, recording.transcript_incomplete);
  return (
    <>
      <p
        className={clsx(
          "mt-1 flex items-center gap-2 font-medium",
          isOpen && !isElsewhere && "text-warn-700",
        )}
      >
        {isElsewhere ? <StatusDot tone="recording" /> : <WarningIcon />}
        {hasWordsComing ? t("outage.coming") : <StateText recording={recording} />}
      </p>
      {isOpen && recording.can_control && (
        <div className="phrase mt-4 text-ink-700">
          {isElsewhere ? (
            <>
              <p>{t("otherTab")}</p>
              <p>{t("leaseWait")}</p>
            </>
          ) : (
            <p>{t("recoveryBody")}</p>
          )}
        </div>
      )}
      <p className="num mt-4 flex flex-wrap gap-x-6 gap-y-1 text-ink-600">
        <span>{t("savedCount", { count: recording.transcript_count })}</span>
        <span>{seenAt ? t("lastSeen", { time: seenAt }) : t("neverConfirmed")}</span>
      </p>
      {missingWords && (
        <div className="num mt-4">
          <Notice tone="warn">{missingWords}</Notice>
        </div>
      )}
    </>
  );
}

function StateText({ recording }: { recording: RecordingRecoveryInfo }) {
  const t = useTranslations("common.live.lifecycle");
  const sessions = useTranslations("common.sessions");
  const { state, session_status, lease_active } = recording;
  if (session_status === "recording") {
    // A page that vanished could not say so: the last that was heard of it is that it records.
    const isDeserted = !lease_active && (state === "recording" || state === "starting");
    return t(`recoveryState.${isDeserted ? "interrupted" : state}`);
  }
  return session_status === "transcribing"
    ? sessions("sessionStatus.transcribing")
    : t(`pipeline.${session_status}`);
}

/** The time alone for today. */
function useSeenAt(instant: string | null): string | null {
  const locale = useLocale();
  const zone = useDisplayTimeZone();
  if (!instant) return null;
  return dateInTimeZone(instant, zone) === todayInTimeZone(zone)
    ? formatClockTime(instant, zone)
    : formatDateTimeForLocale(instant, locale, zone);
}

function FailureNotice({ failure }: { failure: RecoveryFailure }) {
  const t = useTranslations("common.live");
  const incident = useTranslations("common.incident");
  const texts: Record<RecoveryFailure, string> = {
    noTranscript: t("noTranscript"),
    notConfigured: t("generationNotConfigured"),
    generationFailed: t("lifecycle.generationFailed"),
    alreadyRunning: t("lifecycle.alreadyRunning"),
    unconfirmed: t("lifecycle.completionUnconfirmed"),
    incident: incident("blocked"),
  };
  return <Notice tone="danger">{texts[failure]}</Notice>;
}

interface QuestionProps {
  title: string;
  confirmLabel: string;
  onClose: () => void;
  onConfirm: () => void;
  children: ReactNode;
}

function Question({ title, confirmLabel, onClose, onConfirm, children }: QuestionProps) {
  const t = useTranslations("common.live.lifecycle");
  return (
    <AlertDialog
      title={title}
      closeLabel={t("cancel")}
      onClose={onClose}
      footer={
        <DialogActions
          cancelLabel={t("cancel")}
          onCancel={onClose}
          confirmLabel={confirmLabel}
          onConfirm={onConfirm}
          autoFocus
        />
      }
    >
      <p className="phrase text-ink-700">{children}</p>
    </AlertDialog>
  );
}
