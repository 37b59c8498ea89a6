import type { DesktopMiniSnapshot, MiniCommand } from "@rurove/desktop-contract/mini-window";
import { WarningIcon } from "@rurove/web/icons/index.ts";
import { useTranslations } from "@rurove/web/messages/index.ts";
import { outageText } from "@rurove/web/recording/running/outage-text.ts";
import { Button } from "@rurove/web/ui/index.ts";
import type { ReactNode } from "react";
import type { Recording } from "./use-recording";

interface MiniNoticeProps {
  snapshot: DesktopMiniSnapshot;
  recording: Recording;
  onStop: () => void;
}

/** Of the last minutes: it stays, whatever else there is to say, and nothing shines through it. */
export function ExtraTimeNotice({ until }: { until: string }) {
  const t = useTranslations("common.live.desktopMini");
  return (
    <p
      role="status"
      className="phrase num flex-none text-balance bg-warn-50 px-3.5 py-1.5 text-warn-700 text-xs [text-shadow:none]"
    >
      {t("extraTime", { time: until })}
    </p>
  );
}

/** The one thing that must be known now: what the recording is about to do, else what is wrong with it. */
export function MiniNotice({ snapshot, recording, onStop }: MiniNoticeProps) {
  const t = useTranslations("common.live");
  const auth = useTranslations("common.auth");
  const { warning, error } = snapshot;
  const busy = recording.busyCommand !== null;
  const answer = (command: MiniCommand, label: string) => (
    <Button type="button" size="sm" busy={busy} onClick={() => recording.send(command)}>
      {label}
    </Button>
  );
  switch (warning?.kind) {
    case "presence":
      return (
        <Bar text={t("presenceAsk")}>
          {answer("confirm-presence", t("presenceContinue"))}
          <Button type="button" size="sm" variant="danger" busy={busy} onClick={onStop}>
            {t("presenceStop")}
          </Button>
        </Bar>
      );
    case "silence":
      return (
        <Bar text={t("silenceWarn", { min: warning.remainingMinutes })}>
          {answer("extend-silence", t("silenceContinue"))}
        </Bar>
      );
    case "pause":
      return (
        <Bar text={t("pauseWarn", { min: warning.pausedMinutes, left: warning.remainingMinutes })}>
          {answer("extend-pause", t("pauseContinue"))}
        </Bar>
      );
    case "outage": {
      const { since, wordsEndAt, isTooLate } = warning;
      const here = t("lifecycle.outage.here");
      const times = { time: since, end: wordsEndAt ?? "" };
      return (
        <Bar isError={isTooLate} text={t(`lifecycle.outage.${outageText(warning)}`, { ...times, here })} />
      );
    }
    default:
      if (error === "signed-out")
        return (
          <Bar isError text={auth("pendingExpired")}>
            {/* The main window comes back, and this one would lie over the form. */}
            <Button type="button" size="sm" onClick={() => window.close()}>
              {auth("signIn")}
            </Button>
          </Bar>
        );
      return error && <Bar isError text={t(`desktopMini.error.${error}`)} />;
  }
}

const Bar = ({ text, isError, children }: { text: string; isError?: boolean; children?: ReactNode }) => (
  <div
    className={`flex flex-none items-center gap-2 px-3.5 py-1.5 text-xs ${isError ? "bg-danger-50 text-danger-700" : "bg-warn-50 text-warn-700"}`}
  >
    <WarningIcon size={14} />
    <p role="status" className="phrase line-clamp-3 min-w-0 flex-1" title={text}>
      {text}
    </p>
    {children}
  </div>
);
