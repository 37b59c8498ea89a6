import type { LifecycleState } from "../live-recording";

type Phase = LifecycleState | "preparing" | "switching" | "asleep" | "stopping";

interface Row {
  /** What the page is told. While the recording stops, the page goes on seeing what it saw before. */
  seen: LifecycleState | null;
  next: readonly Phase[];
}

/** What the recording is doing, and what may come after it. */
const PHASES: Readonly<Record<Phase, Row>> = {
  /** Sources and connection are being opened. */
  connecting: { seen: "connecting", next: ["recording", "interrupted", "stopping"] },
  /** The live connection gets what is said, and nobody does anything to it. */
  recording: {
    seen: "recording",
    next: ["preparing", "reconnecting", "pausing", "interrupted", "stopping"],
  },
  /** So does it here, but something that concerns it has begun. */
  preparing: {
    seen: "recording",
    next: ["switching", "recording", "pausing", "interrupted", "stopping"],
  },
  /** Sound gathers until it is clear which connection gets it. */
  switching: {
    seen: "recording",
    next: ["preparing", "recording", "pausing", "interrupted", "stopping"],
  },
  /** The connection is gone, and sound is held until there is another one. */
  reconnecting: { seen: "reconnecting", next: ["recording", "pausing", "interrupted", "stopping"] },
  /** Nobody listens any more; what was said before is still sent. */
  pausing: { seen: "pausing", next: ["paused", "interrupted", "stopping"] },
  /** The connection is kept for some minutes. */
  paused: { seen: "paused", next: ["connecting", "interrupted", "stopping"] },
  /** Only the member can go on with it. */
  interrupted: { seen: "interrupted", next: ["connecting", "asleep", "stopping"] },
  /** Not even the member, until the computer is awake again. */
  asleep: { seen: "interrupted", next: ["interrupted", "stopping"] },
  /** Everything that was said still arrives. */
  stopping: { seen: null, next: ["stopped"] },
  /** The recording is given back. */
  stopped: { seen: "stopped", next: [] },
};

/** Where one recording stands. One thing is done to its connection after the other. */
export function createPhase(onLifecycle: (state: LifecycleState) => void) {
  let phase: Phase = "connecting";
  let lifecycle: LifecycleState = "connecting";
  let period = new AbortController();
  let work: Promise<unknown> = Promise.resolve();
  let stretch = Symbol("connecting");

  const is = (...phases: Phase[]): boolean => phases.includes(phase);

  function enter(next: Phase): void {
    if (next === phase) return;
    if (!PHASES[phase].next.includes(next)) throw new Error(`A recording can't go from ${phase} to ${next}.`);
    phase = next;
    const left = period;
    period = new AbortController();
    left.abort(new Error("capture_stopped"));
    const { seen } = PHASES[next];
    if (!seen || seen === lifecycle) return;
    lifecycle = seen;
    stretch = Symbol(seen);
    onLifecycle(seen);
  }

  return {
    /** To be asked anew after every wait. */
    is,
    get lifecycle(): LifecycleState {
      return lifecycle;
    },
    /** Another one after every change that the page has seen. */
    get stretch(): symbol {
      return stretch;
    },
    /** Aborted when the phase is left: what was begun in it is of no use then. */
    get signal(): AbortSignal {
      return period.signal;
    },
    /** Whether the live connection may be touched now. */
    get isUndisturbed(): boolean {
      return is("recording");
    },
    /** The member has ended it. */
    get isOver(): boolean {
      return is("stopping", "stopped");
    },
    enter,
    /** Enters a phase together with what is to be done in it. */
    run(next: Phase, begin: () => Promise<void>): Promise<void> {
      enter(next);
      const done = begin();
      work = done.catch(() => {});
      return done;
    },
    /** Who was at work when a phase was left takes some time to notice. */
    async workDone(): Promise<void> {
      await work;
    },
    /** Waits for what is done to the connection without the member's knowledge. */
    async backgroundDone(): Promise<void> {
      while (is("preparing", "switching")) await work;
    },
  };
}
