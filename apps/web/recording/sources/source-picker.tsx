import { clsx } from "clsx";
import { useState } from "react";
import { ChevronDownIcon, SpinnerIcon } from "../../icons";
import type { Translator } from "../../messages";
import {
  CAPTURE_MODES,
  type CaptureMode,
  type CaptureSourceKind,
  usesSystemAudio,
} from "../../recording-engine/capture/capture-mode";
import type { ConnectionStatus } from "../../recording-engine/capture/capture-session";
import { KeyboardTooltip, MenuItem, MenuPanel, SourceLevelMeter, ToolButton } from "../../ui";
import { CAPTURE_MODE_KEYS, CaptureModeIcon } from "./capture-mode-icon";
import { SourceStatus } from "./source-status";

interface SourcePickerProps {
  t: Translator<"common.live">;
  mode: CaptureMode;
  /** From 0 to 1 */
  level: number;
  /** While recording it shows how loud it is */
  live: boolean;
  /** The sources are being switched: the button keeps the focus, but does nothing */
  busy?: boolean;
  disabled?: boolean;
  /** Whether the computer's own sound can be recorded */
  systemAudio: boolean;
  connectionStatus?: ConnectionStatus;
  /** Where a source that was asked for can't be had */
  heardMode?: CaptureMode;
  onChange: (mode: CaptureMode) => void;
  onConnect?: (kind: CaptureSourceKind) => void;
  onOpen?: () => void;
}

/** What is heard, at a glance, and the menu to change it. */
export function SourcePicker({
  t,
  mode,
  level,
  live,
  busy = false,
  disabled = false,
  systemAudio,
  connectionStatus,
  heardMode = mode,
  onChange,
  onConnect,
  onOpen,
}: SourcePickerProps) {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  // A meeting doesn't become one in a room by that.
  const isMicLeft = heardMode !== mode && heardMode === "mic-only";
  const label = isMicLeft ? t("sourceMicOnly") : t(`sourceLabel_${CAPTURE_MODE_KEYS[heardMode]}`);
  const isOpen = anchor !== null;
  return (
    <>
      <KeyboardTooltip label={isOpen ? null : label}>
        <ToolButton
          aria-label={`${t("sourcePicker")}: ${label}`}
          aria-haspopup="menu"
          aria-expanded={isOpen}
          aria-busy={busy || undefined}
          aria-disabled={busy || undefined}
          disabled={disabled && !busy}
          data-source-picker=""
          data-help-anchor="recording/active:1"
          onClick={({ currentTarget }) => {
            if (busy) return;
            if (!isOpen) onOpen?.();
            setAnchor(isOpen ? null : currentTarget);
          }}
        >
          {/* In the room of two icons, and with that of the meter: whatever is heard, the button keeps its width. */}
          <span className="grid w-[39px] place-items-center">
            {busy ? <SpinnerIcon size={18} className="animate-spin" /> : <CaptureModeIcon mode={heardMode} />}
          </span>
          <span className={clsx("flex", !live && "invisible")}>
            <SourceLevelMeter level={level} />
          </span>
          <ChevronDownIcon size={14} />
        </ToolButton>
      </KeyboardTooltip>
      {anchor && (
        <MenuPanel anchor={anchor} label={t("sourcePicker")} width={352} onClose={() => setAnchor(null)}>
          {CAPTURE_MODES.map((choice) => {
            const isMissing = usesSystemAudio(choice) && !systemAudio;
            return (
              <MenuItem
                key={choice}
                checked={choice === mode}
                disabled={isMissing}
                lead={<CaptureModeIcon mode={choice} tight />}
                hint={t(`sourceHint_${CAPTURE_MODE_KEYS[choice]}`)}
                onClick={() => {
                  setAnchor(null);
                  onChange(choice);
                }}
              >
                {t(`sourceLabel_${CAPTURE_MODE_KEYS[choice]}`)}
              </MenuItem>
            );
          })}
          {!systemAudio && <p className="phrase px-2.5 py-2 text-warn-700 text-xs">{t("noSystemAudio")}</p>}
          {onConnect && (
            <div className="mt-1.5 flex flex-wrap gap-x-5 gap-y-1 border-ink-200 border-t px-2.5 pt-2.5 pb-1">
              {(["mic", "display"] as const).map((kind) => (
                <SourceStatus
                  key={kind}
                  t={t}
                  kind={kind}
                  connected={connectionStatus?.[kind] ?? false}
                  onConnect={() => {
                    setAnchor(null);
                    onConnect(kind);
                  }}
                  role="menuitem"
                />
              ))}
            </div>
          )}
        </MenuPanel>
      )}
    </>
  );
}
