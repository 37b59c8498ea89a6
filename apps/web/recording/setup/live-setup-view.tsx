import { clsx } from "clsx";
import { useEffect, useRef } from "react";
import { isSystemAudioSupported } from "../../desktop/system-audio";
import { useDesktopCapabilities } from "../../desktop/use-desktop-capabilities";
import { HelpSolveLink } from "../../help-articles";
import { SettingsIcon } from "../../icons";
import { useSelected } from "../../lib/store";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { IconToolButton } from "../../recording-parts/controls/icon-tool-button";
import { LiveFoot, LiveFrame } from "../../recording-parts/live-view/live-frame";
import { TranslationNote } from "../../recording-parts/translation/translation-note";
import { Button, EditableTitle, Notice, NoticeAction, RecordingBar, SteadyText } from "../../ui";
import type { LivePage } from "../live-page";
import { PhoneStartSheet } from "../phone/phone-start-sheet";
import { isBusyWith } from "../recorder/live-state";
import { AudioTools } from "../sources/audio-tools";
import { AudioNotSavedNotice } from "./audio-not-saved-notice";
import { DesktopMicBlockedNotice } from "./desktop-mic-blocked-notice";
import { DesktopMicWaitingNotice } from "./desktop-mic-waiting-notice";
import { LiveStartPanel } from "./live-start-panel";
import {
  FALLBACK_NOTICE_ID,
  MicFallbackNotice,
  QuotaNotice,
  SeatOrQuotaNotice,
  StartErrorNotice,
  useCaptureError,
} from "./start-notices";
import { useCanStart, useIsConnecting, useIsSeatMissing, useIsStarting } from "./use-can-start";

interface LiveSetupViewProps {
  page: LivePage;
  isSettingsOpen: boolean;
}

/** Before the recording: most members press one button. */
export function LiveSetupView({ page, isSettingsOpen }: LiveSetupViewProps) {
  const { recorder, meeting, edits, newContext } = page;
  const t = useTranslations("common.live");
  const isPhone = useIsPhone();
  const isPanelOpen = useSelected(recorder.state, ({ isStartPanelOpen }) => isStartPanelOpen);
  const isStarting = useIsStarting(recorder);
  return (
    <>
      <LiveFrame
        head={<EditableTitle compact title={meeting.title} label={t("titleEdit")} onSave={edits.rename} />}
        foot={
          !isPhone && (
            <LiveFoot>
              {!isPanelOpen && <SetupNotices page={page} />}
              <TranslationNote {...page.languages} />
              <RecordingBar
                start={<AudioTools {...page} />}
                center={<StartButton page={page} />}
                end={
                  <IconToolButton
                    label={t("advancedSettings")}
                    active={isSettingsOpen}
                    disabled={isStarting}
                    onClick={page.onSettings}
                  >
                    <SettingsIcon size={20} />
                  </IconToolButton>
                }
              />
            </LiveFoot>
          )
        }
      >
        <div className="phrase flex flex-col items-center justify-center gap-1.5 px-6 text-center text-ink-600">
          <p className={clsx(isStarting && "invisible")}>{t("emptyHint")}</p>
          {!newContext.capabilities.save_recording && <p>{t("audioNotSaved")}</p>}
          <AudioNotSavedNotice saveRecording={newContext.capabilities.save_recording} />
        </div>
      </LiveFrame>
      {!isSettingsOpen &&
        (isPhone ? <PhoneStartSheet page={page} /> : isPanelOpen && <StartPanel page={page} />)}
    </>
  );
}

function SetupNotices({ page }: { page: LivePage }) {
  const { recorder, newContext, isResumed } = page;
  const t = useTranslations("common.live");
  const captureError = useCaptureError(recorder);
  return (
    <div aria-live="polite" className="mx-auto flex w-full max-w-240 flex-col gap-2 empty:hidden">
      {isResumed && <Notice tone="info">{t("lifecycle.resumeNotice")}</Notice>}
      <StartErrorNotice recorder={recorder} />
      {captureError && (
        <Notice tone="danger" layout="row" actions={captureError.actions}>
          {captureError.text}
        </Notice>
      )}
      <SeatOrQuotaNotice recorder={recorder} newContext={newContext} />
      {!isSystemAudioSupported() && <Notice tone="warn">{t("noSystemAudio")}</Notice>}
      <MicFallbackNotice recorder={recorder} />
    </div>
  );
}

function StartButton({ page }: { page: LivePage }) {
  const t = useTranslations("common.live");
  const isStarting = useIsStarting(page.recorder);
  const hasFallback = useSelected(page.recorder.state, ({ micFallback }) => micFallback !== null);
  const button = useRef<HTMLButtonElement>(null);
  useEffect(() => {
    // A start that was refused leaves the focus nowhere.
    if (!isStarting && document.activeElement === document.body) button.current?.focus();
  }, [isStarting]);
  return (
    <Button
      ref={button}
      type="button"
      variant="primary"
      size="lg"
      data-audio-start=""
      disabled={!useCanStart(page)}
      aria-describedby={hasFallback ? FALLBACK_NOTICE_ID : undefined}
      onClick={page.onStart}
      className="min-h-row rounded-pill px-7 font-semibold text-md"
    >
      <SteadyText others={[t("starting"), t("startRecording")]}>
        {t(isStarting ? "starting" : "startRecording")}
      </SteadyText>
    </Button>
  );
}

function StartPanel({ page }: { page: LivePage }) {
  const { recorder, languages, newContext } = page;
  const { state } = recorder;
  const mode = useSelected(state, (now) => now.mode);
  const connectionStatus = useSelected(state, (now) => now.connectionStatus);
  const isStarting = useIsStarting(recorder);
  const hasFallback = useSelected(state, ({ micFallback }) => micFallback !== null);
  const captureError = useCaptureError(recorder);
  const micGuide = useMicrophoneGuide(page, captureError);
  const resumeNotice = page.isResumed && <Notice tone="info">{languages.t("lifecycle.resumeNotice")}</Notice>;
  return (
    <LiveStartPanel
      {...languages}
      mode={mode}
      onMode={(next) => void recorder.chooseMode(next)}
      systemAudio={isSystemAudioSupported()}
      connectionStatus={connectionStatus}
      onConnect={(kind) => void recorder.connectSource(kind)}
      sourceBusy={useIsConnecting(recorder)}
      connecting={useSelected(state, ({ wantedMode }) => wantedMode)}
      error={micGuide ? null : (captureError?.text ?? null)}
      errorActions={captureError?.actions}
      startNotice={micGuide ?? (hasFallback ? <MicFallbackNotice recorder={recorder} /> : resumeNotice)}
      startNoticeId={hasFallback ? FALLBACK_NOTICE_ID : undefined}
      starting={isStarting}
      canStart={useCanStart(page)}
      onStart={page.onStart}
      onAdvanced={page.onSettings}
      onClose={() => recorder.setStartPanelOpen(false)}
      seatMissing={useIsSeatMissing(page)}
      quotaNudge={<QuotaNotice stacked recorder={recorder} />}
      audioHint={
        <AudioNotSavedNotice
          saveRecording={newContext.capabilities.save_recording}
          className="phrase text-ink-600 text-xs"
        />
      }
    />
  );
}

function useWindowsMicSwitch(): "app" | "desktop-apps" | undefined {
  const capabilities = useDesktopCapabilities();
  // The record's check doesn't tell the compiler about its optional members.
  return (capabilities as { windowsMicSwitch?: "app" | "desktop-apps" } | null)?.windowsMicSwitch;
}

/** On Windows a switch of the system may stand between the application and the microphone. */
function useMicrophoneGuide({ recorder }: LivePage, captureError: ReturnType<typeof useCaptureError>) {
  const t = useTranslations("common.live");
  const micSwitch = useWindowsMicSwitch();
  const fallback = useSelected(recorder.state, ({ micFallback }) => micFallback);
  const isConnectingMic = useSelected(recorder.state, (state) => isBusyWith(state, "connecting-mic"));
  const isBusy = useIsConnecting(recorder);
  if (!micSwitch) return null;
  if (captureError?.code === "mic_blocked") {
    return (
      <DesktopMicBlockedNotice
        micSwitch={micSwitch}
        tone="danger"
        lead={t("desktopMic.blocked")}
        actions={captureError.actions}
        busy={isBusy}
        onRetry={() => void recorder.retryConnection()}
      />
    );
  }
  if (fallback === "mic_blocked") {
    return (
      <DesktopMicBlockedNotice
        micSwitch={micSwitch}
        tone="warn"
        lead={`${t("micFallback.mic_blocked", { kind: t("sourceLabel_pc") })} ${t("desktopMic.blocked")}`}
        actions={
          <>
            <NoticeAction busy={isBusy} onClick={() => void recorder.retryMicrophone()}>
              {t("micFallback.retry")}
            </NoticeAction>
            <HelpSolveLink messageKey="common.live.micFallback.mic_blocked" />
          </>
        }
        busy={isBusy}
        onRetry={() => void recorder.retryMicrophone()}
      />
    );
  }
  return micSwitch === "app" && isConnectingMic ? <DesktopMicWaitingNotice /> : null;
}
