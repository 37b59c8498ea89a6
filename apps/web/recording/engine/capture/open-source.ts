import type { CaptureSourceKind } from "./capture-mode";

/** An eighth of a second, as often as somebody looks. */
const LEVEL_SAMPLES = 1_024;

/** A source whose tracks are open. */
export interface OpenSource {
  readonly kind: CaptureSourceKind;
  readonly stream: MediaStream;
  isLive(): boolean;
  /** The loudest sample of the moment, from 0 to 1. */
  level(): number;
  /** A source that isn't wanted stays open and silent. */
  use(wanted: boolean): void;
  release(): void;
}

export function createOpenSource(
  kind: CaptureSourceKind,
  stream: MediaStream,
  context: AudioContext,
  endWatch: () => void,
): OpenSource {
  const node = context.createMediaStreamSource(new MediaStream(stream.getAudioTracks()));
  const analyser = context.createAnalyser();
  analyser.fftSize = LEVEL_SAMPLES;
  node.connect(analyser);
  const bytes = new Uint8Array(analyser.fftSize);

  return {
    kind,
    stream,
    isLive: () => stream.getTracks().every(({ readyState }) => readyState !== "ended"),
    level() {
      analyser.getByteTimeDomainData(bytes);
      return bytes.reduce((peak, byte) => Math.max(peak, Math.abs(byte - 128)), 0) / 128;
    },
    use(wanted) {
      for (const track of stream.getAudioTracks()) track.enabled = wanted;
    },
    release() {
      endWatch();
      node.disconnect();
      for (const track of stream.getTracks()) track.stop();
    },
  };
}
