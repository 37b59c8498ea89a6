import { createStore, type Store } from "../../lib/store";
import { skipTargetAt, type TimeRange } from "./media-time";

/** An address of sound dies a minute after it was given, whatever it says about itself. */
const ADDRESS_LIFE_MS = 50_000;
/** The element tells its place four times a second; what is cut must not be heard that long. */
const LOOK_AHEAD_MS = 400;

export interface Playing {
  recordingId: string | null;
  /** In the recording */
  positionMs: number;
  isPlaying: boolean;
  /** Playing was asked for, and nothing is heard yet. */
  isWaiting: boolean;
  hasFailed: boolean;
  rate: number;
}

export interface Player extends Store<Playing> {
  play(): void;
  pause(): void;
  /** Goes on playing if it was. */
  goTo(recordingId: string, positionMs: number): void;
  setRate(rate: number): void;
  /** What playing leaves out of the recording that is set */
  skip(ranges: readonly TimeRange[]): void;
  dispose(): void;
}

interface PlayerOptions {
  audio: HTMLAudioElement;
  getAddress: (recordingId: string) => Promise<string>;
}

/**
 * Plays recordings of any length from addresses that die after a minute. A new one is fetched before the old one would
 * be asked in vain: a dead address hangs for many seconds before it fails.
 */
export function createPlayer({ audio, getAddress }: PlayerOptions): Player {
  const store = createStore<Playing>({
    recordingId: null,
    positionMs: 0,
    isPlaying: false,
    isWaiting: false,
    hasFailed: false,
    rate: 1,
  });
  const { getState, set } = store;
  let source: { recordingId: string; since: number } | null = null;
  let isFetching = false;
  /** An address that failed is replaced once; that is enough where only its time was up. */
  let isRetried = false;
  /** Another place was chosen while the element was still looking for one. */
  let isOutrun = false;
  let hasEnded = false;
  let ranges: readonly TimeRange[] = [];
  let skipTimer: ReturnType<typeof setTimeout> | undefined;
  const listening = new AbortController();

  const isFresh = () =>
    source !== null &&
    source.recordingId === getState().recordingId &&
    performance.now() - source.since < ADDRESS_LIFE_MS;

  const fail = () => {
    source = null;
    set({ isPlaying: false, isWaiting: false, hasFailed: true });
  };

  async function renew(): Promise<void> {
    const { recordingId } = getState();
    if (isFetching || !recordingId) return;
    isFetching = true;
    const since = performance.now();
    const address = await getAddress(recordingId).catch(() => null);
    isFetching = false;
    if (listening.signal.aborted) return;
    if (getState().recordingId !== recordingId) return void renew();
    if (address === null) return fail();
    source = { recordingId, since };
    audio.src = address;
    // Before anything is loaded, so that the first bytes asked for are those of this place.
    seek();
    start();
  }

  function seek(): void {
    isOutrun = false;
    audio.currentTime = getState().positionMs / 1000;
  }

  function start(): void {
    audio.playbackRate = getState().rate;
    if (getState().isPlaying) audio.play().catch(() => {}); // A failure comes as an event too.
  }

  /** Sets the element to where the member is. */
  function follow(): void {
    if (!isFresh()) {
      // Until somebody listens there is no need for an address.
      if (getState().isPlaying) void renew();
      else source = null;
      return;
    }
    // It would look for every place that a slider is drawn over, one after the other.
    if (audio.seeking) isOutrun = true;
    else seek();
    start();
  }

  function leaveOut(): boolean {
    let target = skipTargetAt(ranges, getState().positionMs);
    if (target === null) return false;
    for (let next: number | null = target; next !== null; next = skipTargetAt(ranges, next)) target = next;
    set({ positionMs: target });
    follow();
    return true;
  }

  function onTime(): void {
    const { isPlaying, rate } = getState();
    // On its way to another place the element still tells the old one.
    const isThere = !audio.seeking && !isOutrun && audio.readyState >= HTMLMediaElement.HAVE_CURRENT_DATA;
    if (!source || isFetching || !isPlaying || !isThere) return;
    const positionMs = Math.round(audio.currentTime * 1000);
    isRetried = false;
    set({ positionMs, isWaiting: false });
    clearTimeout(skipTimer);
    if (leaveOut()) return;
    const next = ranges.find(([start]) => start > positionMs && start <= positionMs + LOOK_AHEAD_MS * rate);
    if (next) skipTimer = setTimeout(onTime, (next[0] - positionMs) / rate);
  }

  const events: Partial<Record<keyof HTMLMediaElementEventMap, () => unknown>> = {
    timeupdate: onTime,
    seeked: () => isOutrun && follow(),
    playing: () => set({ isWaiting: false }),
    waiting() {
      set({ isWaiting: getState().isPlaying });
      if (source && !isFresh()) void renew();
    },
    ended() {
      hasEnded = true;
      set({ isPlaying: false, isWaiting: false });
    },
    error() {
      if (!source || isFetching) return;
      source = null;
      if (!getState().isPlaying) return;
      if (isRetried) return fail();
      isRetried = true;
      void renew();
    },
  };
  for (const [name, listener] of Object.entries(events))
    audio.addEventListener(name, listener, { signal: listening.signal });

  return {
    getState,
    subscribe: store.subscribe,
    play() {
      const { recordingId, isPlaying } = getState();
      if (!recordingId || isPlaying) return;
      isRetried = false;
      set({ isPlaying: true, isWaiting: true, hasFailed: false, ...(hasEnded && { positionMs: 0 }) });
      hasEnded = false;
      if (!leaveOut()) follow();
    },
    pause() {
      clearTimeout(skipTimer);
      audio.pause();
      set({ isPlaying: false, isWaiting: false });
    },
    goTo(recordingId, positionMs) {
      if (recordingId !== getState().recordingId) audio.pause();
      hasEnded = false;
      set({ recordingId, positionMs, hasFailed: false });
      follow();
    },
    setRate(rate) {
      set({ rate });
      audio.playbackRate = rate;
    },
    skip(next) {
      ranges = next;
    },
    dispose() {
      listening.abort();
      clearTimeout(skipTimer);
      audio.pause();
      audio.removeAttribute("src");
      audio.load();
    },
  };
}
