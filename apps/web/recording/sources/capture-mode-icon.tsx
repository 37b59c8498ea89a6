import { clsx } from "clsx";
import { MicrophoneIcon, VolumeIcon } from "../../icons";
import {
  type CaptureMode,
  usesMicrophone,
  usesSystemAudio,
} from "../../recording-engine/capture/capture-mode";

/** The part of the message keys that belongs to a mode: sourceLabel_pcMic, audioConnected_pcMic … */
export const CAPTURE_MODE_KEYS = {
  "pc-and-mic": "pcMic",
  "mic-only": "mic",
  "pc-only": "pc",
} as const satisfies Record<CaptureMode, string>;

interface CaptureModeIconProps {
  mode: CaptureMode;
  size?: number;
  /** Two icons in the room of one */
  tight?: boolean;
}

export function CaptureModeIcon({ mode, size = 18, tight = false }: CaptureModeIconProps) {
  const each = tight && usesSystemAudio(mode) && usesMicrophone(mode) ? 13 : size;
  return (
    <span className={clsx("inline-flex items-center justify-center", tight ? "w-[26px]" : "gap-[3px]")}>
      {usesSystemAudio(mode) && <VolumeIcon size={each} />}
      {usesMicrophone(mode) && <MicrophoneIcon size={each} />}
    </span>
  );
}
