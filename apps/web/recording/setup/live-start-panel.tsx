import { type ReactNode, useEffect, useRef, useState } from "react";
import { SettingsIcon } from "../../icons";
import {
  type CaptureMode,
  type CaptureSourceKind,
  usesSource,
} from "../../recording-engine/capture/capture-mode";
import type { ConnectionStatus } from "../../recording-engine/capture/capture-session";
import { LanguageTranslationPicker } from "../../recording-parts/translation/language-translation-picker";
import type { LanguageChoices } from "../../recording-parts/translation/use-language-choices";
import { Button, Modal, Notice } from "../../ui";
import { CaptureModeChoice } from "../sources/capture-mode-choice";
import { SourceStatus } from "../sources/source-status";

interface LiveStartPanelProps extends LanguageChoices {
  mode: CaptureMode;
  onMode: (mode: CaptureMode) => void;
  /** Whether the computer's own sound can be recorded */
  systemAudio: boolean;
  connectionStatus: ConnectionStatus;
  onConnect: (kind: CaptureSourceKind) => void;
  /** Sources are being opened or switched */
  sourceBusy: boolean;
  /** The way of listening whose sources are being opened */
  connecting: CaptureMode | null;
  /** Why a source could not be connected */
  error: string | null;
  errorActions?: ReactNode;
  /** Stands right above the button: what recording would miss now */
  startNotice?: ReactNode;
  /** The element in it that says so in a sentence */
  startNoticeId?: string;
  starting: boolean;
  canStart: boolean;
  onStart: () => void;
  onAdvanced: () => void;
  onClose: () => void;
  seatMissing: boolean;
  quotaNudge?: ReactNode;
  audioHint?: ReactNode;
}

/** What is heard and what is spoken, as it was last time: most members only press the button. */
export function LiveStartPanel({
  mode,
  onMode,
  systemAudio,
  connectionStatus,
  onConnect,
  sourceBusy,
  connecting,
  error,
  errorActions,
  startNotice,
  startNoticeId,
  starting,
  canStart,
  onStart,
  onAdvanced,
  onClose,
  seatMissing,
  quotaNudge,
  audioHint,
  ...languages
}: LiveStartPanelProps) {
  const { t } = languages;
  // What was wrong before the panel opened has been read out already.
  const [knownError] = useState(error);
  const startButton = useRef<HTMLButtonElement>(null);
  const startNoticeBox = useRef<HTMLDivElement>(null);
  const isBusy = starting || sourceBusy;
  const hasStartNotice = Boolean(startNotice);
  useEffect(() => {
    if (hasStartNotice) startNoticeBox.current?.scrollIntoView?.({ block: "nearest" });
  }, [hasStartNotice]);
  // Once a source is connected, the button that did it goes, and the focus with it.
  const [pressed, setPressed] = useState<CaptureSourceKind | null>(null);
  const isConnected = pressed !== null && connectionStatus[pressed];
  useEffect(() => {
    if (isConnected && document.activeElement === document.body) startButton.current?.focus();
  }, [isConnected]);

  return (
    <Modal size="small" title={t("startPanel.title")} closeLabel={t("close")} onClose={onClose}>
      <div className="flex flex-col gap-3 pb-3 [&_:focus]:scroll-mb-28">
        <section className="rounded-float border border-ink-200 px-4 py-3.5">
          <h3 className="mb-2.5 font-semibold">{t("startPanel.source")}</h3>
          <CaptureModeChoice {...{ t, mode, onMode, systemAudio, connecting }} busy={sourceBusy} />
          <div className="mt-3 flex min-h-7 flex-wrap items-center gap-x-5 gap-y-1">
            {(["mic", "display"] as const)
              .filter((kind) => usesSource(mode, kind))
              .map((kind) => (
                <SourceStatus
                  key={kind}
                  t={t}
                  kind={kind}
                  connected={connectionStatus[kind]}
                  onConnect={() => {
                    setPressed(kind);
                    onConnect(kind);
                  }}
                  busy={sourceBusy}
                />
              ))}
          </div>
          {!systemAudio && <p className="phrase mt-2 text-warn-700 text-xs">{t("noSystemAudio")}</p>}
        </section>
        <section className="rounded-float border border-ink-200 px-4 py-3.5">
          <h3 className="mb-2.5 font-semibold">{t("startPanel.languageSection")}</h3>
          <LanguageTranslationPicker small {...languages} />
        </section>
        {error && (
          <Notice tone="danger" announce={error === knownError ? undefined : "alert"} actions={errorActions}>
            {error}
          </Notice>
        )}
        {seatMissing ? <Notice tone="warn">{t("seatRequired")}</Notice> : quotaNudge}
        <div ref={startNoticeBox} aria-live="polite" className="scroll-mb-28 empty:hidden">
          {startNotice}
        </div>
        {audioHint}
      </div>
      {/* However many notices there are in a low window, it starts with one press. */}
      <div className="low:static sticky -bottom-5 -mb-5 flex flex-col gap-3 bg-surface pb-5">
        <Button
          ref={startButton}
          type="button"
          variant="primary"
          size="lg"
          data-audio-start=""
          data-autofocus=""
          data-help-anchor="record-online/start:2 record-in-person/start:2"
          // While something is under way the button waits, but keeps the focus.
          disabled={seatMissing || !(canStart || isBusy)}
          aria-disabled={isBusy || undefined}
          aria-describedby={startNotice ? startNoticeId : undefined}
          onClick={isBusy ? undefined : onStart}
          className="min-h-row w-full font-semibold text-md"
        >
          {t(starting ? "starting" : "startRecording")}
        </Button>
        <Button
          type="button"
          variant="ghost"
          size="sm"
          disabled={starting}
          onClick={onAdvanced}
          className="-mt-1.5 self-center"
        >
          <SettingsIcon size={14} />
          {t("advancedSettings")}
        </Button>
      </div>
    </Modal>
  );
}
