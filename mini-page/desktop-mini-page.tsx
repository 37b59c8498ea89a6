import type { DesktopMiniBridge } from "@rurove/desktop-contract/bridge";
import type { DesktopMiniSnapshot } from "@rurove/desktop-contract/mini-window";
import { CloseIcon } from "@rurove/web/icons/index.ts";
import type { AppLocale } from "@rurove/web/lib/locales.ts";
import { useTranslations } from "@rurove/web/messages/index.ts";
import { PipStopConfirm } from "@rurove/web/recording/small-window/pip-stop-confirm.tsx";
import { LiveTranscriptView } from "@rurove/web/transcript/view/live-transcript-view.tsx";
import { IconButton } from "@rurove/web/ui/index.ts";
import { useMemo, useRef, useState } from "react";
import { MiniHeader } from "./mini-header";
import { ExtraTimeNotice, MiniNotice } from "./mini-notice";
import { MiniWindowFrame } from "./mini-window-frame";
import { useMiniSettings } from "./use-mini-settings";
import { type Recording, useRecording } from "./use-recording";

interface DesktopMiniPageProps {
  locale: AppLocale;
  bridge: DesktopMiniBridge | null;
}

/** The recording that the main window publishes, in front of whatever is worked on. */
export function DesktopMiniPage({ locale, bridge }: DesktopMiniPageProps) {
  const t = useTranslations("common.live");
  const settings = useMiniSettings();
  const recording = useRecording(bridge);
  const { snapshot } = recording;

  if (!bridge)
    return (
      <main className="flex h-dvh flex-col items-center justify-center gap-3 bg-surface p-4 text-center">
        <p className="phrase">{t("desktopMini.desktopOnly")}</p>
        <a href={`/${locale}/meetings`} className="text-link">
          {t("desktopMini.backToMeetings")}
        </a>
      </main>
    );
  if (!snapshot)
    return (
      <MiniWindowFrame {...settings}>
        <main className="grid h-full place-items-center p-4 [-webkit-app-region:drag]">
          <p aria-live="polite" className="phrase text-center text-ink-700">
            {t("desktopMini.waiting")}
          </p>
          <div className="absolute top-1.5 right-1.5 [-webkit-app-region:no-drag]">
            <IconButton size="sm" label={t("pipClose")} onClick={() => window.close()}>
              <CloseIcon />
            </IconButton>
          </div>
        </main>
      </MiniWindowFrame>
    );
  return <RecordingWindow snapshot={snapshot} recording={recording} settings={settings} />;
}

interface RecordingWindowProps {
  snapshot: DesktopMiniSnapshot;
  recording: Recording;
  settings: ReturnType<typeof useMiniSettings>;
}

function RecordingWindow({ snapshot, recording, settings }: RecordingWindowProps) {
  const t = useTranslations("common.live");
  const [isAsking, setAsking] = useState(false);
  const stopButton = useRef<HTMLButtonElement>(null);
  const keep = () => {
    setAsking(false);
    requestAnimationFrame(() => stopButton.current?.focus());
  };
  const askToStop = () => setAsking(true);
  const isStopped = snapshot.state === "stopped";
  // The next meeting in this window begins without a question.
  if (isStopped && isAsking) setAsking(false);
  return (
    <MiniWindowFrame {...settings} state={snapshot.state}>
      <MiniHeader {...{ snapshot, recording, settings, stopButton }} onStop={askToStop} />
      {isStopped ? (
        <StoppedText snapshot={snapshot} />
      ) : (
        <>
          {snapshot.extraTimeUntil && <ExtraTimeNotice until={snapshot.extraTimeUntil} />}
          <MiniNotice snapshot={snapshot} recording={recording} onStop={askToStop} />
          {isAsking ? (
            <PipStopConfirm
              onKeep={keep}
              onStop={() => recording.send("stop")}
              stopping={recording.busyCommand === "stop"}
            />
          ) : (
            <MiniTranscript transcript={snapshot.transcript} settings={settings} />
          )}
        </>
      )}
      {recording.commandFailed && (
        <p role="status" className="flex-none bg-danger-50 px-3.5 py-1.5 text-danger-700 text-xs">
          {t("desktopMini.commandFailed")}
        </p>
      )}
    </MiniWindowFrame>
  );
}

interface MiniTranscriptProps {
  transcript: DesktopMiniSnapshot["transcript"];
  settings: ReturnType<typeof useMiniSettings>;
}

function MiniTranscript({ transcript, settings }: MiniTranscriptProps) {
  const t = useTranslations("common.live.desktopMini");
  const { finals, interim, translationDrafts, translating, speakers, ...display } = transcript;
  const lines = useMemo(() => finals.map((turn) => ({ ...turn, tStartMs: null, tEndMs: null })), [finals]);
  const drafts = translating ? translationDrafts : interim;
  if (lines.length === 0 && drafts.length === 0)
    return <p className="phrase m-auto p-4 text-center text-ink-700">{t("noTranscript")}</p>;
  return (
    <main className="min-h-0 flex-1">
      <LiveTranscriptView
        {...display}
        finals={lines}
        interim={interim}
        translationDrafts={translationDrafts}
        translating={translating}
        fontSize={settings.fontSize}
        compact
        speakerLabels={settings.speakerLabels}
        speakerOrder={speakers}
        seeThrough={settings.seeThrough}
        layout="stacked"
        contentClassName="px-3 pb-3"
      />
    </main>
  );
}

const STOP_TEXTS = {
  user: null,
  silence: "live.autoStoppedSilence",
  pause_timeout: "live.autoStoppedPause",
  abandoned: "live.autoStoppedAbandoned",
  quota_grace: "sttMinutes.graceEnded",
} as const;

/** Why it stopped by itself, and where to go on. */
function StoppedText({ snapshot: { stopReason, serviceStopped } }: { snapshot: DesktopMiniSnapshot }) {
  const t = useTranslations("common");
  const reason = serviceStopped ? "live.serviceStopped" : stopReason && STOP_TEXTS[stopReason];
  return (
    <main className="phrase m-auto flex flex-col gap-2 p-4 text-center">
      {reason && <p>{t(reason)}</p>}
      <p className="text-ink-700">{t("live.pipStoppedNext")}</p>
    </main>
  );
}
