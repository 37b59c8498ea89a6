import type { CaptureSourceKind } from "./capture-mode";
import { createLevelMeter } from "./create-level-meter";

/** A source whose tracks are open. */
export interface OpenSource {
  readonly kind: CaptureSourceKind;
  readonly stream: MediaStream;
  isLive(): boolean;
  /** How loud it has been since somebody asked last, from 0 to 1. */
  level(): number;
  /** A source that isn't wanted stays open and silent. */
  use(wanted: boolean): void;
  release(): void;
}

export function createOpenSource(
  kind: CaptureSourceKind,
  stream: MediaStream,
  endWatch: () => void,
): OpenSource {
  const meter = createLevelMeter(stream.getAudioTracks()[0] as MediaStreamTrack);
  return {
    kind,
    stream,
    isLive: () => stream.getTracks().every(({ readyState }) => readyState !== "ended"),
    level: meter.level,
    use(wanted) {
      for (const track of stream.getAudioTracks()) track.enabled = wanted;
    },
    release() {
      endWatch();
      meter.dispose();
      for (const track of stream.getTracks()) track.stop();
    },
  };
}
