import { type EarlySound, listenEarly } from "../pcm/early-sound";
import { frameEndMs, type PcmBytes, type PcmFrame, SAMPLES_PER_MS } from "../pcm/pcm-frame";
import type { PcmChunkRange } from "../pcm/pcm-mixer";
import type { PcmCapture } from "../pcm/start-pcm-capture";
import type { SessionClock } from "../session/session-clock";
import type { SteadyClock } from "../session/steady-clock";
import type { SoundAccess } from "../sound-access";

interface Options {
  listen: SoundAccess["listen"];
  clock: SteadyClock;
  session: SessionClock;
  /** What is said since somebody has asked for the recording. */
  earlySound: EarlySound | undefined;
  /** Every piece of the meeting's sound; `epoch`: since when it has been listened to. */
  keep: (frame: PcmFrame, epoch: number) => void;
  /** A piece has just been said, and is kept. */
  onSound: (pcm: PcmBytes) => void;
  /** The platform has lost some. */
  onLost: () => void;
}

/** Gives the captured sound its time in the meeting. */
export function createCaptureTap({ listen, clock, session, earlySound, keep, onSound, onLost }: Options) {
  let early = earlySound ?? null;
  let tap: PcmCapture | null = null;
  let lastSoundAt = 0;
  let endMs = 0;

  function open(stream: MediaStream, epoch: number): void {
    tap?.stop();
    // Whatever the clocks say, no sound lies before what has been captured already.
    const openedAt = Math.max(session.captureStarts(early?.elapsedMs() ?? 0), endMs);
    lastSoundAt = clock.now();
    const take = (pcm: PcmBytes, { sampleStart, sampleEnd }: PcmChunkRange) => {
      const startMs = openedAt + sampleStart / SAMPLES_PER_MS;
      const frame = { pcm, startMs, samples: sampleEnd - sampleStart };
      endMs = Math.max(endMs, frameEndMs(frame));
      keep(frame, epoch);
    };
    const hear = (pcm: PcmBytes, range: PcmChunkRange) => {
      take(pcm, range);
      onSound(pcm);
      lastSoundAt = clock.now();
    };
    tap = early ? early.handOver(take, hear, onLost) : listen(stream, hear, onLost);
    early = null;
  }

  return {
    get isOpen(): boolean {
      return tap !== null;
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
    listenAhead(stream: MediaStream): void {
      early ??= listenEarly(stream, listen);
    },
    /** Also anew: while the computer slept no sound came, and what comes now is later than the samples say. */
    open,
    /** Answers whether it was open. */
    close(): boolean {
      const wasOpen = tap !== null;
      tap?.stop();
      tap = null;
      early?.stop();
      early = null;
      return wasOpen;
    },
  };
}

export type CaptureTap = ReturnType<typeof createCaptureTap>;
