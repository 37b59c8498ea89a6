import { type ReactNode, useState } from "react";
import { useLocale } from "use-intl";
import { HelpSolveLink } from "../help-articles";
import { PipWindowIcon, SettingsIcon, WarningIcon } from "../icons";
import { useIsWide } from "../lib/viewport";
import { useTranslations } from "../messages";
import { RecordingEndedScreen } from "../recording/after-stop/recording-ended-screen";
import { StatusIcon } from "../recording/running/status-icon";
import { LiveAdvancedSettingsDialog } from "../recording/settings/live-advanced-settings-dialog";
import { AudioNotSavedNotice } from "../recording/setup/audio-not-saved-notice";
import { DesktopMicBlockedNotice } from "../recording/setup/desktop-mic-blocked-notice";
import { LiveStartPanel } from "../recording/setup/live-start-panel";
import { RecordingClock } from "../recording/small-window/recording-clock";
import { SourcePicker } from "../recording/sources/source-picker";
import type { CaptureMode, CaptureSourceKind } from "../recording-engine/capture/capture-mode";
import type { LifecycleState } from "../recording-engine/live-recording";
import { IconToolButton } from "../recording-parts/controls/icon-tool-button";
import { RecordingTransport, transportTexts } from "../recording-parts/controls/recording-transport";
import { ToastStack } from "../recording-parts/controls/toast-stack";
import { useToasts } from "../recording-parts/controls/use-toasts";
import { DisplaySettingsPanel } from "../recording-parts/display-settings/display-settings-panel";
import { DisplaySettingsTrigger } from "../recording-parts/display-settings/display-settings-trigger";
import { FontSizeStepper } from "../recording-parts/display-settings/font-size-stepper";
import { useLiveDisplayPrefs } from "../recording-parts/display-settings/use-live-display-prefs";
import { RecordingSetupForm } from "../recording-parts/start-form/recording-setup-form";
import { LanguageTools } from "../recording-parts/translation/language-tools";
import { LanguageTranslationPicker } from "../recording-parts/translation/language-translation-picker";
import type { LanguageChoices } from "../recording-parts/translation/use-language-choices";
import { useMeetingLanguages } from "../recording-parts/translation/use-meeting-languages";
import { Button, FormField, NoticeAction, RecordingBar, TextInput } from "../ui";
import { Columns, Line, nothing, Part } from "./part";

const STATES: readonly LifecycleState[] = ["recording", "paused", "interrupted", "reconnecting"];
const FOLDERS = [
  { id: "own", name: "自分の会議", kind: "personal" },
  { id: "fx2", name: "FX-2開発", kind: "shared" },
] as const;
const EARLIER = [
  {
    id: "last",
    project_id: "fx2",
    title: "FX-2 定例（前回）",
    minutes_status: "approved",
    inherited_context: "前回の背景です。",
  },
] as const;
const FOLDER_BACKGROUND = "案件：FX-2 流量計\n参加者：高橋（進行）、中村（設計）";

/** What the live page is made of, wired to each other as a page would do it, but with nothing to record. */
export function LivePagePart() {
  const t = useTranslations("common.live");
  const isWide = useIsWide();
  const languages = {
    t,
    locale: useLocale(),
    ...useMeetingLanguages({ initialSource: "ja", translationEnabled: true }),
  };
  const sources = useSourceTrial();
  const display = useDisplayTrial();
  const { toasts, push, dismiss } = useToasts();
  const [isRecording, setRecording] = useState(true);
  const isTranslating = languages.translation.mode !== "off";

  return (
    <Part title="Live page" text="Everything works, except that nothing is recorded.">
      <RecordingBar
        start={
          <>
            <LanguageTools {...languages} />
            <SourcePicker t={t} level={0.6} live={isRecording} {...sources.picker} />
          </>
        }
        center={
          isRecording ? (
            <RecordingTransport
              state="recording"
              elapsedMs={1_361_000}
              {...transportTexts(t, "recording")}
              onTogglePause={nothing}
              onStop={() => setRecording(false)}
            />
          ) : (
            <Button
              type="button"
              variant="primary"
              size="lg"
              className="min-h-row rounded-pill px-7 font-semibold text-md"
              onClick={() => setRecording(true)}
            >
              {t("startRecording")}
            </Button>
          )
        }
        end={
          <>
            {isTranslating ? (
              <DisplaySettingsTrigger
                {...display.settings}
                collapsed={display.isCollapsed}
                onExpand={() => display.setCollapsed(false)}
                dismissed={false}
              />
            ) : (
              <FontSizeStepper {...display.settings} />
            )}
            <IconToolButton label={t("pip")} active={false} onClick={nothing}>
              <PipWindowIcon size={20} />
            </IconToolButton>
            <IconToolButton label={t("advancedSettings")} active={false} onClick={nothing}>
              <SettingsIcon size={20} />
            </IconToolButton>
          </>
        }
      />
      <Line>
        {STATES.map((state) => (
          <RecordingTransport
            key={state}
            state={state}
            elapsedMs={1_361_000}
            {...transportTexts(t, state)}
            onTogglePause={nothing}
            onStop={nothing}
          />
        ))}
        <RecordingTransport
          state="connecting"
          elapsedMs={null}
          stateLabel={t("lifecycle.state.connecting")}
          stopLabel={t("stop")}
          onStop={nothing}
        />
      </Line>
      <Line>
        <RecordingClock elapsedMs={3_723_000} paused={false} label={t("recording")} tip={t("autoStopTip")} />
        <RecordingClock elapsedMs={3_723_000} paused label={t("paused")} compact />
        {(["ok", "warn", "danger", "muted"] as const).map((tone) => (
          <StatusIcon key={tone} tone={tone} label={t("lifecycle.incomplete")}>
            <WarningIcon size={18} />
          </StatusIcon>
        ))}
        <SourcePicker t={t} level={0} live={false} {...sources.picker} busy />
        <SourcePicker t={t} level={0} live={false} {...sources.picker} disabled />
        <SourcePicker t={t} level={0} live={false} {...sources.picker} mode="mic-only" systemAudio={false} />
        <Button type="button" onClick={() => push(t("sourceSwitched"))}>
          Toast
        </Button>
        <Button type="button" onClick={() => push(t("sourceSwitchFailed"), "danger", <RetryActions />)}>
          Toast with actions
        </Button>
        <ToastStack toasts={toasts} onDismiss={dismiss} dismissLabel={t("dismiss")} />
      </Line>
      <Columns count={3}>
        {isWide && !display.isCollapsed && (
          <DisplaySettingsPanel {...display.settings} onCollapse={() => display.setCollapsed(true)} />
        )}
        <DesktopMicBlockedNotice
          micSwitch="app"
          tone="danger"
          lead={t("desktopMic.blocked")}
          actions={<RetryActions />}
          busy
          onRetry={nothing}
        />
        <DesktopMicBlockedNotice
          micSwitch="desktop-apps"
          tone="warn"
          lead={t("micFallback.mic_blocked", { kind: t("sourceLabel_pc") })}
          busy
          onRetry={nothing}
        />
      </Columns>
      <DialogTrials languages={languages} sources={sources} />
      <Columns count={2}>
        <SetupFormTrial languages={languages} />
        <RecordingEndedScreen t={t} count={128} onReview={nothing} />
      </Columns>
    </Part>
  );
}

function RetryActions() {
  const t = useTranslations("common.live");
  return (
    <>
      <NoticeAction onClick={nothing}>{t("connectRetry")}</NoticeAction>
      <HelpSolveLink messageKey="common.live.lifecycle.errors.mic_blocked" />
    </>
  );
}

function useSourceTrial() {
  const [mode, setMode] = useState<CaptureMode>("pc-and-mic");
  const [status, setStatus] = useState({ mic: false, display: true });
  const connect = (kind: CaptureSourceKind) => setStatus((now) => ({ ...now, [kind]: true }));
  return {
    mode,
    setMode,
    picker: { mode, systemAudio: true, connectionStatus: status, onChange: setMode, onConnect: connect },
  };
}

function useDisplayTrial() {
  const t = useTranslations("common.live");
  const preferences = useLiveDisplayPrefs();
  const [isCollapsed, setCollapsed] = useState(false);
  return {
    isCollapsed,
    setCollapsed,
    settings: {
      t,
      fontSize: preferences.fontSize,
      onFontSize: preferences.setFontSize,
      contentMode: preferences.contentMode,
      onContentMode: preferences.setContentMode,
      layout: preferences.layout,
      onLayout: preferences.setLayout,
      cardMode: preferences.cardMode,
      onCardMode: preferences.setCardMode,
    },
  };
}

interface DialogTrialsProps {
  languages: LanguageChoices;
  sources: ReturnType<typeof useSourceTrial>;
}

const DIALOGS = ["start", "blocked", "no seat", "settings", "settings while recording"] as const;

function DialogTrials({ languages, sources }: DialogTrialsProps) {
  const { t } = languages;
  const [opened, setOpened] = useState<(typeof DIALOGS)[number] | null>(null);
  const close = () => setOpened(null);
  const { mode, systemAudio, connectionStatus, onChange, onConnect } = sources.picker;
  const isStart = opened === "start" || opened === "blocked" || opened === "no seat";
  return (
    <Line>
      {DIALOGS.map((dialog) => (
        <Button key={dialog} type="button" onClick={() => setOpened(dialog)}>
          {dialog}
        </Button>
      ))}
      {isStart && (
        <LiveStartPanel
          {...languages}
          mode={mode}
          onMode={onChange}
          systemAudio={opened !== "no seat" && systemAudio}
          connectionStatus={connectionStatus}
          onConnect={onConnect}
          sourceBusy={false}
          connecting={null}
          error={opened === "no seat" ? t("audioGuide.errors.permission") : null}
          errorActions={<RetryActions />}
          startNotice={
            opened === "blocked" && (
              <DesktopMicBlockedNotice
                micSwitch="app"
                tone="danger"
                lead={t("desktopMic.blocked")}
                actions={<RetryActions />}
                busy
                onRetry={nothing}
              />
            )
          }
          starting={false}
          canStart
          onStart={close}
          onAdvanced={() => setOpened("settings")}
          onClose={close}
          seatMissing={opened === "no seat"}
          audioHint={<AudioNotSavedNotice saveRecording className="phrase text-ink-600 text-xs" />}
        />
      )}
      {opened?.startsWith("settings") && (
        <SettingsTrial mode={mode} live={opened !== "settings"} onClose={close} />
      )}
    </Line>
  );
}

function SettingsTrial({ mode, live, onClose }: { mode: CaptureMode; live: boolean; onClose: () => void }) {
  const t = useTranslations("common.live");
  const [context, setContext] = useState(FOLDER_BACKGROUND);
  const [linkedId, setLinkedId] = useState("");
  const [folder, setFolder] = useState("fx2");
  const [micDeviceId, setMicDevice] = useState<string | null>(null);
  const [processing, setProcessing] = useState({
    echoCancellation: true,
    noiseSuppression: true,
    autoGainControl: false,
  });
  return (
    <LiveAdvancedSettingsDialog
      t={t}
      live={live}
      autoTitle
      noCredit={false}
      title={live ? "新型流量計FX-2 量産スケジュール確認" : ""}
      provisionalTitle="FX-2開発 — 2026-09-17"
      onTitle={nothing}
      projects={FOLDERS}
      projectId={folder}
      folderName="FX-2開発"
      audience="folderAudience"
      onProject={setFolder}
      linkable={EARLIER}
      linkedId={linkedId}
      onLinked={(id) => {
        setLinkedId(id);
        setContext(EARLIER.find((meeting) => meeting.id === id)?.inherited_context ?? FOLDER_BACKGROUND);
      }}
      context={context}
      onContext={setContext}
      onContextCommit={nothing}
      folderBackground={FOLDER_BACKGROUND}
      mode={mode}
      micWanted={false}
      devices={[
        { deviceId: "usb", label: "会議用スピーカーフォン（USB）" },
        { deviceId: "nameless", label: "" },
      ]}
      micDeviceId={micDeviceId}
      onMicDevice={setMicDevice}
      micLevel={live ? 0.6 : undefined}
      micProcessing={processing}
      onMicProcessing={setProcessing}
      onClose={onClose}
    />
  );
}

function SetupFormTrial({ languages }: { languages: LanguageChoices }): ReactNode {
  const { t } = languages;
  const [title, setTitle] = useState("ハノイ拠点との品質レビュー");
  const [folder, setFolder] = useState("fx2");
  return (
    <RecordingSetupForm
      t={t}
      title={title}
      setTitle={setTitle}
      projects={FOLDERS}
      projectId={folder}
      setProjectId={setFolder}
      starting={false}
      error={null}
      onStart={nothing}
      onOpenSettings={nothing}
      seatMissing={false}
      fileInput={
        <FormField label="会議のリンク">
          <TextInput defaultValue="https://meet.example/hzk" />
        </FormField>
      }
      languageControl={<LanguageTranslationPicker {...languages} />}
    />
  );
}
