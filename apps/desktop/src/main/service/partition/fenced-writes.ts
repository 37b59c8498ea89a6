import { sleep } from "../../waiting";
import type { CookieFenceLease } from "./frame-isolation";

const FENCE_WAIT_MS = 5000;
const FENCE_RETRY_MS = 50;

export class FenceBusy extends Error {
  constructor() {
    super("The session cookie is being changed elsewhere");
    this.name = "FenceBusy";
  }
}

export interface FencedWrites {
  /** Runs one write after the other, each while no response can change the ticket. False when nobody wanted it any more. */
  run(wanted: () => boolean, write: () => Promise<void>): Promise<boolean>;
  /** Resolves when no write is running or waiting. */
  free(): Promise<void>;
}

export const createFencedWrites = (holdResponses: () => CookieFenceLease): FencedWrites => {
  let last: Promise<unknown> = Promise.resolve();

  const takeFence = async (wanted: () => boolean): Promise<CookieFenceLease | null> => {
    const deadline = Date.now() + FENCE_WAIT_MS;
    while (wanted()) {
      try {
        return holdResponses();
      } catch {
        if (Date.now() > deadline) throw new FenceBusy();
        await sleep(FENCE_RETRY_MS);
      }
    }
    return null;
  };

  const fenced = async (wanted: () => boolean, write: () => Promise<void>): Promise<boolean> => {
    const fence = await takeFence(wanted);
    if (!fence) return false;
    try {
      await fence.ready;
      if (!wanted()) return false;
      await write();
      return true;
    } finally {
      await fence.release().catch(() => {});
    }
  };

  return {
    run(wanted, write) {
      const turn = last.then(() => fenced(wanted, write));
      last = turn.catch(() => {});
      return turn;
    },
    async free() {
      for (let seen: Promise<unknown> | undefined; seen !== last; ) {
        seen = last;
        await seen;
      }
    },
  };
};
