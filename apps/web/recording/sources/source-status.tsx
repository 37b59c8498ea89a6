import { CheckIcon } from "../../icons";
import type { Translator } from "../../messages";
import type { CaptureSourceKind } from "../../recording-engine/capture/capture-mode";
import { Button, StatusDot } from "../../ui";

const TEXTS = {
  mic: { label: "sourceStatusMic", connect: "sourceConnectMic" },
  display: { label: "sourceStatusPcAudio", connect: "sourceConnectPcAudio" },
} as const;

interface SourceStatusProps {
  t: Translator<"common.live">;
  kind: CaptureSourceKind;
  connected: boolean;
  /** Without it the source can only be watched */
  onConnect?: (kind: CaptureSourceKind) => void;
  /** Something is being connected already; the button waits, but keeps the focus */
  busy?: boolean;
  /** In a menu the arrow keys have to reach the button */
  role?: "menuitem";
}

/** Whether a source can be heard, and the way to it when it can't. */
export function SourceStatus({ t, kind, connected, onConnect, busy = false, role }: SourceStatusProps) {
  const label = t(TEXTS[kind].label);
  return (
    <div className="flex items-center gap-1.5 text-xs">
      <span role="status" className="inline-flex items-center gap-1.5">
        {connected ? (
          <CheckIcon size={14} strokeWidth={2.2} className="text-ok-600" />
        ) : (
          <StatusDot className="mx-[3px]" />
        )}
        <span aria-hidden="true">{label}</span>
        <span className="sr-only">
          {label}: {t(connected ? "sourceConnected" : "sourceNotConnected")}
        </span>
      </span>
      {!connected && onConnect && (
        <Button
          type="button"
          size="sm"
          aria-label={t(TEXTS[kind].connect)}
          role={role}
          aria-disabled={busy || undefined}
          onClick={() => !busy && onConnect(kind)}
        >
          {t("connect")}
        </Button>
      )}
    </div>
  );
}
