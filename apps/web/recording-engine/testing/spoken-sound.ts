import { readKept } from "../../kept-here/read-kept";
import type { BlockingMicCode } from "../capture/capture-errors";
import type { CaptureSession, InterruptionCode } from "../capture/capture-session";
import type { SoundAccess } from "../capture/sound-access";
import { PCM_SAMPLE_RATE, type PcmBytes, SAMPLES_PER_MS } from "../pcm/pcm-frame";
import type { PcmChunkRange } from "../pcm/pcm-mixer";

const FRAME_MS = 85;
const TONE_MS = 900;
/** The service takes two tones for one sentence when there is less between them. */
const SILENCE_MS = 1300;
export const SENTENCE_MS = TONE_MS + SILENCE_MS;
/** Then they come over again. */
export const TONES = 40;
/** Sound comes so many times as fast as it would be spoken. */
const SPEED = 20;

/** The microphone of one page, and people who say tones into it: every sentence has its own. */
export function openSpokenSound() {
  const heard: PcmBytes[] = [];
  /** Who listens. */
  const tap = {
    listener: null as ((pcm: PcmBytes, range: PcmChunkRange) => void) | null,
    samples: 0,
  };
  /** What the platform does to the sources. */
  const sources = {
    interrupt: (_code: InterruptionCode) => {},
    microphone: "ready" as "ready" | BlockingMicCode,
    systemAudio: "ready" as "ready" | "system_audio_missing",
  };

  const openCapture = (status = { display: false, mic: true }): CaptureSession => {
    let isActive = true;
    return {
      isActive: () => isActive,
      setInterruptionHandler(handler) {
        sources.interrupt = handler;
      },
      setMutedHandler() {},
      mode: "mic-only",
      stream: {} as MediaStream,
      get connectionStatus() {
        return status;
      },
      subscribeConnectionStatus: () => () => {},
      hasVideo: false,
      setMic: async () => {},
      setMode: async () => {},
      async connectSource(kind) {
        const state = kind === "mic" ? sources.microphone : sources.systemAudio;
        if (state !== "ready") throw new Error(state);
        status = { ...status, [kind]: true };
      },
      restMicrophone: async () => {},
      wakeMicrophone: async () => {},
      stop() {
        isActive = false;
      },
    };
  };

  const access: SoundAccess = {
    async openSources(_mode, { retainedSource = "mic" } = {}) {
      const session = openCapture({ display: false, mic: false });
      await session.connectSource(retainedSource);
      return session;
    },
    listen(_stream, onPcm) {
      tap.listener = onPcm;
      tap.samples = 0;
      return {
        stop() {
          tap.listener = null;
        },
      };
    },
  };

  /** Sound of the given pitch, or silence; nobody hears it while nothing listens. */
  function sound(ms: number, hertz = 0, fromMs = 0): void {
    const samples = ms * SAMPLES_PER_MS;
    const pcm = new Int16Array(samples);
    // Not from the very beginning of a wave: whoever looks at every fourth sample would see nothing of some tones.
    for (let at = 1; at <= samples; at++)
      pcm[at - 1] = 8000 * Math.sin((2 * Math.PI * hertz * (fromMs * SAMPLES_PER_MS + at)) / PCM_SAMPLE_RATE);
    const sampleStart = tap.samples;
    tap.samples += samples;
    if (tap.listener) heard.push(new Uint8Array(pcm.buffer));
    tap.listener?.(new Uint8Array(pcm.buffer), { sampleStart, sampleEnd: tap.samples });
  }

  /** The same as a microphone gives it, piece by piece. */
  async function speak(ms: number, hertz?: number): Promise<void> {
    for (let from = 0; from < ms; from += FRAME_MS) {
      sound(Math.min(FRAME_MS, ms - from), hertz, from);
      await new Promise((resolve) => setTimeout(resolve, FRAME_MS / SPEED));
    }
  }

  /** The sentence with this number, so far that nobody knows yet whether it is over. */
  const begin = (index: number) => speak(TONE_MS, 400 + 50 * index);

  return {
    access,
    openCapture,
    tap,
    sources,
    begin,
    /** The sentences with these numbers, one after the other. */
    async say(first: number, last = first): Promise<void> {
      for (let index = first; index <= last; index++) {
        await begin(index);
        await speak(SILENCE_MS);
      }
    },
    /** The same in a moment: for a service that isn't there, and hours of talk. */
    async hurry(first: number, last: number): Promise<void> {
      for (let index = first; index <= last; index++) {
        sound(TONE_MS, 400 + 50 * (index % TONES));
        sound(SILENCE_MS);
        // Spoken, it would have taken seconds, and the disk would have it by now.
        await readKept((database) => database.count("sound"));
      }
    },
    /** All that somebody has listened to. */
    heard: () => Buffer.concat(heard),
  };
}
