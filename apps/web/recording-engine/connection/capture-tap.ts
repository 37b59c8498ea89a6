import type { RecordingSources } from "../capture/recording-sources";
import type { SoundAccess } from "../capture/sound-access";
import { type EarlySound, listenEarly } from "../pcm/early-sound";
import { frameEndMs, type PcmBytes, type PcmFrame, SAMPLES_PER_MS } from "../pcm/pcm-frame";
import type { PcmChunkRange } from "../pcm/pcm-mixer";
import type { PcmCapture } from "../pcm/start-pcm-capture";
import type { RecorderLease } from "../session/recorder-lease";
import type { SavedSound } from "../session/saved-sound";
import type { SessionClock } from "../session/session-clock";
import type { SteadyClock } from "../session/steady-clock";

interface Options {
  listen: SoundAccess["listen"];
  sources: Pick<RecordingSources, "stream">;
  clock: SteadyClock;
  session: SessionClock;
  lease: Pick<RecorderLease, "epoch">;
  savedSound: Pick<SavedSound, "append" | "boundary">;
  /** What is said since somebody has asked for the recording. */
  earlySound: EarlySound | undefined;
  /** For every piece of the meeting's sound. False when there is no room for it. */
  keep: (frame: PcmFrame) => boolean;
  /** A piece has just been said. */
  onSound: (pcm: PcmBytes) => void;
  /** Some has got lost: here, or before it came. */
  onLost: () => void;
  onClosed: () => void;
}

/** Gives what the sources hear its time in the meeting, and saves it. */
export function createCaptureTap({
  listen,
  sources,
  clock,
  session,
  lease,
  savedSound,
  earlySound,
  keep,
  onSound,
  onLost,
  onClosed,
}: Options) {
  let early = earlySound ?? null;
  let tap: PcmCapture | null = null;
  let lastSoundAt = 0;
  let endMs = 0;
  let hasRoom = true;

  function stop(): void {
    if (!tap) return;
    tap.stop();
    tap = null;
    // Who knows when more will come: the service gets what there is.
    savedSound.boundary();
  }

  return {
    get isOpen(): boolean {
      return tap !== null;
    },
    /** False while there is no room for what is said. */
    get isKept(): boolean {
      return hasRoom;
    },
    /** Where the captured sound ends in the meeting; 0 before the first. */
    get endMs(): number {
      return endMs;
    },
    silentMs: (): number => clock.now() - lastSoundAt,
    /** Nothing was heard, but the meeting has gone on until now. */
    extend(): void {
      if (endMs > 0) endMs = Math.max(endMs, Math.round(session.now()));
    },
    /** Somebody has asked for the recording: what is said until a connection is there belongs to it. */
    listenAhead(): void {
      if (sources.stream) early ??= listenEarly(sources.stream, listen);
      if (early) session.soundBegins(early.elapsedMs());
    },
    /** Nobody waits for a connection any longer: what was said since then is kept without one. */
    keepAhead(): void {
      if (early) this.open();
    },
    /** Also anew: while the computer slept no sound came, and what comes now is later than the samples say. */
    open(): void {
      const { stream } = sources;
      if (!stream) throw new Error("source_ended");
      stop();
      const { epoch } = lease;
      const openedAt = session.soundBegins(early?.elapsedMs());
      lastSoundAt = clock.now();
      const take = (pcm: PcmBytes, { sampleStart, sampleEnd }: PcmChunkRange) => {
        const startMs = openedAt + sampleStart / SAMPLES_PER_MS;
        const frame = { pcm, startMs, samples: sampleEnd - sampleStart };
        endMs = Math.max(endMs, frameEndMs(frame));
        session.hear(endMs);
        savedSound.append(frame, epoch);
        const hadRoom = hasRoom;
        hasRoom = keep(frame);
        if (hadRoom && !hasRoom) onLost();
      };
      const hear = (pcm: PcmBytes, range: PcmChunkRange) => {
        take(pcm, range);
        onSound(pcm);
        lastSoundAt = clock.now();
      };
      tap = early ? early.handOver(take, hear, onLost) : listen(stream, hear, onLost);
      early = null;
    },
    /** What is said from now on is nobody's business. */
    close(): void {
      early?.stop();
      early = null;
      if (!tap) return;
      stop();
      onClosed();
    },
  };
}
