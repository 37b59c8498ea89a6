import { clsx } from "clsx";
import { type KeyboardEvent, useId } from "react";
import { SpinnerIcon } from "../../icons";
import type { Translator } from "../../messages";
import {
  CAPTURE_MODES,
  type CaptureMode,
  usesSystemAudio,
} from "../../recording-engine/capture/capture-mode";
import { HoverTip } from "../../recording-parts/controls/hover-tip";
import { CAPTURE_MODE_KEYS, CaptureModeIcon } from "./capture-mode-icon";
import { CaptureModePicture } from "./capture-mode-picture";

const HELP_ANCHORS = {
  "pc-and-mic": "record-online/start:1",
  "mic-only": "record-in-person/start:1",
  "pc-only": undefined,
};

interface CaptureModeChoiceProps {
  t: Translator<"common.live">;
  mode: CaptureMode;
  /** Called for the chosen one too: its sources may have to be connected again */
  onMode: (mode: CaptureMode) => void;
  systemAudio: boolean;
  busy: boolean;
  /** The one that was pressed, while its devices are being opened */
  connecting: CaptureMode | null;
}

/** The ways to listen to a meeting, as cards. */
export function CaptureModeChoice({
  t,
  mode,
  onMode,
  systemAudio,
  busy,
  connecting,
}: CaptureModeChoiceProps) {
  const id = useId();
  return (
    // A choice opens devices: unlike those of a form, these radio buttons aren't chosen by the arrow keys.
    <div
      role="radiogroup"
      aria-label={t("startPanel.source")}
      onKeyDown={moveFocus}
      className="grid grid-cols-3 gap-2"
    >
      {CAPTURE_MODES.map((choice) => {
        const isChosen = choice === mode;
        const isBusy = busy && !isChosen;
        const isConnecting = choice === connecting;
        const hint = t(`sourceHint_${CAPTURE_MODE_KEYS[choice]}`);
        return (
          <HoverTip
            key={choice}
            side="top"
            tip={
              // Low enough for the room above: below, it would cover the sources that are to be connected.
              <div className="flex items-center gap-3">
                <CaptureModePicture mode={choice} />
                {hint}
              </div>
            }
            className="flex"
          >
            {/* biome-ignore lint/a11y/useSemanticElements: see above */}
            <button
              type="button"
              role="radio"
              aria-checked={isChosen}
              aria-describedby={`${id}-${choice}`}
              aria-busy={isBusy || undefined}
              aria-disabled={isBusy || undefined}
              disabled={usesSystemAudio(choice) && !systemAudio}
              data-capture-kind={choice}
              data-help-anchor={HELP_ANCHORS[choice]}
              onClick={() => !isBusy && onMode(choice)}
              className={clsx(
                "flex w-full flex-col items-center gap-2 rounded-card border px-1 pt-3.5 pb-2.5 font-medium",
                "transition-colors disabled:border-ink-200 disabled:text-ink-400 aria-disabled:cursor-progress",
                choice === (connecting ?? mode)
                  ? "border-brand-600 bg-brand-soft text-brand-700 inset-ring inset-ring-brand-600"
                  : "border-ink-300 enabled:hover:bg-ink-50",
              )}
            >
              {isConnecting ? (
                <SpinnerIcon size={22} className="animate-spin" />
              ) : (
                <CaptureModeIcon mode={choice} size={22} />
              )}
              {t(`sourceLabel_${CAPTURE_MODE_KEYS[choice]}`)}
            </button>
            <span id={`${id}-${choice}`} hidden>
              {hint}
            </span>
          </HoverTip>
        );
      })}
    </div>
  );
}

function moveFocus(event: KeyboardEvent<HTMLElement>) {
  const step = { ArrowRight: 1, ArrowDown: 1, ArrowLeft: -1, ArrowUp: -1 }[event.key];
  if (!step) return;
  event.preventDefault();
  const cards = [...event.currentTarget.querySelectorAll<HTMLButtonElement>("button:enabled")];
  const now = cards.indexOf(document.activeElement as HTMLButtonElement);
  cards.at((now + step) % cards.length)?.focus();
}
