import type { CaptureSourceKind } from "./capture-mode";

/** A source whose tracks are open. */
export interface OpenSource {
  readonly kind: CaptureSourceKind;
  readonly stream: MediaStream;
  isLive(): boolean;
  /** A source that isn't wanted stays open and silent. */
  use(wanted: boolean): void;
  release(): void;
}

export function createOpenSource(
  kind: CaptureSourceKind,
  stream: MediaStream,
  endWatch: () => void,
): OpenSource {
  return {
    kind,
    stream,
    isLive: () => stream.getTracks().every(({ readyState }) => readyState !== "ended"),
    use(wanted) {
      for (const track of stream.getAudioTracks()) track.enabled = wanted;
    },
    release() {
      endWatch();
      for (const track of stream.getTracks()) track.stop();
    },
  };
}
