import { BYTES_PER_SAMPLE, frameEndMs, type PcmFrame, SAMPLES_PER_MS } from "./pcm-frame";

/** While a connection works, this much is kept to be sent or sent again … */
const LIVE_SAMPLES = 20_000 * SAMPLES_PER_MS;
/** … and this much of what was sent before it, in case the connection is lost. */
const EARLIER_SAMPLES = 40_000 * SAMPLES_PER_MS;

/** So much sound is kept while nothing can take it … */
export const HOLD_MS = 300_000;
/** … and so much of what was sent before, in case it was not understood. */
export const HEARD_MS = 60_000;

/** Audio between capture and speech recognition: what was sent stays for a while, so that it can be sent again. */
export class PcmFrameQueue {
  /** In the order of capture: first those that were sent, then those that wait. */
  frames: PcmFrame[] = [];
  samples = 0;
  /** The index in `frames` of the next frame to send. */
  unsent = 0;
  /** Samples not yet sent. */
  waiting = 0;
  earlier: PcmFrame[] = [];
  earlierSamples = 0;
  /** In samples; set while audio is held because nothing can take it. */
  limits: { backlog: number; heard: number } | null = null;
  /** Audio was dropped since this was last cleared. */
  overflowed = false;

  /** False when the frame was refused, because too much is held already. */
  push(frame: PcmFrame): boolean {
    if (this.limits && this.waiting >= this.limits.backlog) {
      this.overflowed = true;
      return false;
    }
    this.frames.push(frame);
    this.samples += frame.samples;
    this.waiting += frame.samples;
    if (this.limits) this.#forgetHeard(this.limits.heard);
    else this.#trimLive();
    return true;
  }

  /** Keeps everything unsent up to `backlogMs`, and `heardMs` of what was sent before it. */
  hold(backlogMs: number, heardMs: number): void {
    this.limits = { backlog: backlogMs * SAMPLES_PER_MS, heard: heardMs * SAMPLES_PER_MS };
    this.frames = [...this.earlier, ...this.frames];
    this.samples += this.earlierSamples;
    this.unsent += this.earlier.length;
    this.#forgetEarlier();
  }

  release(): void {
    this.limits = null;
  }

  /** Hands over all that waits. */
  take(): PcmFrame[] {
    this.samples -= this.waiting;
    this.waiting = 0;
    this.limits = null;
    return this.frames.splice(this.unsent);
  }

  /** Hands over what waits and ends by the given time; the rest goes on waiting. */
  takeUntil(ms: number): PcmFrame[] {
    const waiting = this.frames.slice(this.unsent);
    const kept = waiting.findIndex((frame) => frameEndMs(frame) > ms);
    const taken = this.frames.splice(this.unsent, kept < 0 ? waiting.length : kept);
    const samples = taken.reduce((sum, frame) => sum + frame.samples, 0);
    this.samples -= samples;
    this.waiting -= samples;
    return taken;
  }

  get holding(): boolean {
    return this.limits !== null;
  }

  get backlogMs(): number {
    return this.waiting / SAMPLES_PER_MS;
  }

  get backlog(): readonly PcmFrame[] {
    return this.frames.slice(this.unsent);
  }

  get next(): PcmFrame | undefined {
    return this.frames[this.unsent];
  }

  /** The next frame is on its way. */
  sent(): void {
    if (!this.next) return;
    this.waiting -= this.next.samples;
    this.unsent += 1;
  }

  /** How much would have to be sent from the given time on; without one, how much waits. */
  waitingMs(startMs = this.next?.startMs): number {
    const first = this.frames[0];
    const last = this.frames.at(-1);
    if (!first || !last || startMs === undefined) return 0;
    return Math.max(0, frameEndMs(last) - Math.max(startMs, first.startMs));
  }

  /** Goes back to the given time. False when audio from there on is no longer kept. */
  rewind(ms: number): boolean {
    const covered = this.frames[0] !== undefined && ms >= this.frames[0].startMs;
    const index = this.frames.findIndex((frame) => frameEndMs(frame) > ms);
    const frame = this.frames[index];
    if (!frame || index >= this.unsent) return covered;
    const cut = Math.floor((ms - frame.startMs) * SAMPLES_PER_MS);
    if (cut > 0) {
      this.frames[index] = withoutHead(frame, cut);
      this.samples -= cut;
    }
    this.unsent = index;
    this.waiting = this.frames.slice(index).reduce((sum, { samples }) => sum + samples, 0);
    return covered;
  }

  clear(): void {
    this.frames = [];
    this.samples = 0;
    this.unsent = 0;
    this.waiting = 0;
    this.#forgetEarlier();
    this.limits = null;
    this.overflowed = false;
  }

  #forgetHeard(heard: number): void {
    while (this.unsent > 0 && this.samples - this.waiting - headSamples(this.frames) >= heard) {
      this.samples -= this.#removeHead().samples;
      this.unsent -= 1;
    }
  }

  #trimLive(): void {
    while (this.samples - headSamples(this.frames) >= LIVE_SAMPLES) {
      const head = this.#removeHead();
      this.samples -= head.samples;
      if (this.unsent === 0) {
        this.overflowed = true;
        this.waiting -= head.samples;
        // What was sent before a hole is of no use to whoever listens again.
        this.#forgetEarlier();
        continue;
      }
      this.unsent -= 1;
      this.earlier.push(head);
      this.earlierSamples += head.samples;
      while (this.earlierSamples - headSamples(this.earlier) >= EARLIER_SAMPLES)
        this.earlierSamples -= (this.earlier.shift() as PcmFrame).samples;
    }
  }

  #removeHead(): PcmFrame {
    return this.frames.shift() as PcmFrame;
  }

  #forgetEarlier(): void {
    this.earlier = [];
    this.earlierSamples = 0;
  }
}

const headSamples = (frames: PcmFrame[]): number => frames[0]?.samples ?? 0;

/** The frame from its sample number `cut` on. */
export const withoutHead = ({ pcm, startMs, samples }: PcmFrame, cut: number): PcmFrame => ({
  pcm: pcm.subarray(cut * BYTES_PER_SAMPLE),
  startMs: startMs + cut / SAMPLES_PER_MS,
  samples: samples - cut,
});
