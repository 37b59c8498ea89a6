import type { PcmBytes } from "./pcm-frame";
import type { PcmChunkRange } from "./pcm-mixer";
import { createSourceReader, type NewSource, type SourceReport } from "./read-sources";

const WORKER_PATH = "/pcm-worklet.js";
/** Of about 10 ms each; they wait while the reader starts or is held up. */
const MAX_WAITING_FRAMES = 3_000;

/** Dispatched on a stream whose tracks were changed: the platform itself is silent about what a script does. */
export const TRACKS_CHANGED = "trackschanged";

declare global {
  /** Known to the platform, not yet to the type library. */
  var MediaStreamTrackProcessor:
    | (new (options: {
        track: MediaStreamTrack;
        maxBufferSize?: number;
      }) => { readonly readable: ReadableStream<AudioData> })
    | undefined;
}

export const canReadTracks = (): boolean => typeof MediaStreamTrackProcessor === "function";

export interface PcmCapture {
  stop(): void;
}

/**
 * Mixes all audio tracks of the stream into one run of PCM, also when the tracks change. They are read as they are:
 * through an audio context, a busy computer loses sound without a sign. What the platform lost even so is told to
 * `onLost`, and is left out between two ranges.
 */
export function startPcmCapture(
  stream: MediaStream,
  onPcm: (pcm: PcmBytes, range: PcmChunkRange) => void,
  onLost?: (ms: number) => void,
): PcmCapture {
  if (!canReadTracks() || stream.getAudioTracks().length === 0) return { stop() {} };
  /** Copies, which can be ended without ending the original. */
  const copies = new Map<MediaStreamTrack, MediaStreamTrack>();
  let stopped = false;
  /** Where the count of the present reader begins. */
  let base = 0;
  let end = 0;
  let reader = readInWorker(receive, readOnPage);

  function receive(report: SourceReport): void {
    if (stopped) return;
    if (report.kind === "lost") {
      onLost?.(report.ms);
      return;
    }
    end = base + report.range.sampleEnd;
    onPcm(report.pcm, { sampleStart: base + report.range.sampleStart, sampleEnd: end });
  }

  /** The worker failed: better here than not at all. */
  function readOnPage(): void {
    if (stopped) return;
    reader.dispose();
    reader = createSourceReader(receive);
    base = end;
    endCopies(() => true);
    follow();
  }

  function endCopies(isOver: (track: MediaStreamTrack) => boolean): void {
    for (const [track, copy] of copies) {
      if (!isOver(track)) continue;
      copy.stop();
      copies.delete(track);
    }
  }

  function follow(): void {
    const tracks = stream.getAudioTracks();
    for (const track of tracks) {
      if (copies.has(track)) continue;
      const copy = track.clone();
      copies.set(track, copy);
      const Processor = MediaStreamTrackProcessor as NonNullable<typeof MediaStreamTrackProcessor>;
      const { readable } = new Processor({ track: copy, maxBufferSize: MAX_WAITING_FRAMES });
      reader.add({ id: copy.id, sound: readable });
    }
    endCopies((track) => !tracks.includes(track));
  }

  stream.addEventListener(TRACKS_CHANGED, follow);
  follow();
  return {
    stop() {
      if (stopped) return;
      stopped = true;
      stream.removeEventListener(TRACKS_CHANGED, follow);
      endCopies(() => true);
      reader.dispose();
    },
  };
}

function readInWorker(
  receive: (report: SourceReport) => void,
  onFailed: () => void,
): ReturnType<typeof createSourceReader> {
  const worker = new Worker(WORKER_PATH);
  worker.onmessage = ({ data }: MessageEvent<SourceReport>) => receive(data);
  worker.onerror = onFailed;
  return {
    add: (source: NewSource) => worker.postMessage(source, [source.sound]),
    dispose: () => worker.terminate(),
  };
}
