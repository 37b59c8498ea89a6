import { holdsSound } from "../pcm/holds-sound";
import type { PcmFrame } from "../pcm/pcm-frame";
import { HEARD_MS, HOLD_MS, type PcmFrameQueue } from "../pcm/pcm-frame-queue";
import { FINISH_TIMEOUT_MS } from "../recognition/recognition-client";
import type { ConnectionListener, LiveConnection } from "./live-connection";
import { resumePointOf } from "./resume-point";

const FRAME_BUDGET = 8;
/** Below this the transcript is as good as live again. */
export const CAUGHT_UP_LAG_MS = 10_000;
const AT_ONCE_MS = 8000;
const STEP_MS = 100;
const NO_PROGRESS_MS = 15_000;
const LONG_LAG_MS = 10_000;

interface Options {
  queue: PcmFrameQueue;
  listener: ConnectionListener;
  /** Whether sound has to wait until it is clear which connection gets it. */
  mustWait: () => boolean;
  /** Aborted when nobody waits for the last words any longer. */
  enough: AbortSignal;
  /** What had been held has gone out. */
  onCaughtUp: () => void;
  /** Sound that this connection had no words for, and that no other one will get from here. */
  onUnheard: (frames: PcmFrame[]) => void;
  /** Words that will never come. */
  onMissing: () => void;
}

interface Pumping {
  budget?: number;
  /** However far the service is behind. */
  forced?: boolean;
}

/**
 * The way from what is said to the live connection, and back. There is one live connection at most: it is spoken to,
 * it gets the sound, and only its words count.
 */
export function createRoute({
  queue,
  listener,
  mustWait,
  enough,
  onCaughtUp,
  onUnheard,
  onMissing,
}: Options) {
  let live: LiveConnection | null = null;
  let isCatchingUp = false;
  let finishing: Promise<void> | null = null;

  /** The last words of the one before are handed over first, and still count. */
  function replace(next: LiveConnection | null): void {
    live?.end();
    live = next;
    next?.listen(listener);
  }

  /** Sends what waits, some frames at a time. Answers whether anything went out. */
  function pump({ budget = FRAME_BUDGET, forced = false }: Pumping = {}): boolean {
    const connection = live;
    if (!connection || mustWait()) return false;
    if (queue.holding) isCatchingUp = true;
    let sent = 0;
    for (let frame = queue.next; frame && sent < budget; frame = queue.next) {
      if (queue.holding && !connection.keepsUp(forced)) break;
      if (!connection.send(frame)) {
        // It may take a while until somebody can see to another one.
        if (!queue.holding) queue.hold(HOLD_MS, HEARD_MS);
        break;
      }
      queue.sent();
      sent += 1;
    }
    if (queue.holding && !queue.next) {
      queue.release();
      onCaughtUp();
    }
    if (!queue.holding && connection.lagMs() <= CAUGHT_UP_LAG_MS) isCatchingUp = false;
    return sent > 0;
  }

  /** Sends the sound that still waits, as fast as the service takes it. */
  async function drain(): Promise<void> {
    const waits = () =>
      queue.holding ? queue.next !== undefined && !enough.aborted : queue.backlogMs > AT_ONCE_MS;
    let idleMs = 0;
    while (waits()) {
      if (pump({ forced: true })) idleMs = 0;
      else {
        // Whoever ends the connection finds out what it has not understood.
        if (!queue.holding || !live?.client.open) break;
        idleMs += STEP_MS;
        if (idleMs >= NO_PROGRESS_MS) break;
      }
      if (waits()) await new Promise((resolve) => setTimeout(resolve, STEP_MS));
    }
    if (!enough.aborted) pump({ budget: Number.POSITIVE_INFINITY, forced: true });
  }

  /**
   * Ends the live connection, and no other one takes its place now: what it had not understood is put aside. Says
   * whether all of that is still there.
   */
  function giveUp(): boolean {
    const point = live && resumePointOf(live, true);
    replace(null);
    if (point !== null) queue.hold(HOLD_MS, HEARD_MS);
    const isWhole = point === null || queue.rewind(point);
    const frames = queue.holding ? queue.take() : [];
    if (frames.some(({ pcm }) => holdsSound(pcm))) onUnheard(frames);
    return isWhole;
  }

  async function finishLive(connection: LiveConnection): Promise<void> {
    const endEarly = () => connection.client.abort();
    enough.addEventListener("abort", endEarly);
    try {
      await drain();
      if (enough.aborted) onMissing();
      else {
        const lagMs = connection.lagMs();
        await connection.client.disconnect(
          lagMs > LONG_LAG_MS ? lagMs + FINISH_TIMEOUT_MS : FINISH_TIMEOUT_MS,
        );
        // Somebody else had begun to end it, and it never got the last sound.
        if (queue.next) throw new Error("recognition_interrupted");
      }
    } catch {
      if (live === connection && !giveUp()) onMissing();
    } finally {
      enough.removeEventListener("abort", endEarly);
      if (live === connection) replace(null);
    }
  }

  return {
    get live(): LiveConnection | null {
      return live;
    },
    get isOpen(): boolean {
      return live?.client.open === true;
    },
    /** It still has to make up for what had been held. */
    get isCatchingUp(): boolean {
      return isCatchingUp;
    },
    replace,
    pump,
    drain,
    giveUp,
    /** Lets the live connection say its last words, and ends it. If it can't say them, another one will. */
    async finish(): Promise<void> {
      if (live)
        finishing ??= finishLive(live).finally(() => {
          finishing = null;
        });
      await finishing;
    },
  };
}
