import { sleep, within } from "../../waiting";
import { isInPlace, sameTicket, type Ticket, type TicketChange, type TicketJar } from "./ticket-jar";

/** Longest wait for the jar to report a change that was just made. */
const OWN_CHANGE_MS = 2000;
const RECOVERY_PAUSE_MS = 50;

/** "moved": somebody else changed the ticket. "unproven": the jar never reported the change. */
export class TicketConflict extends Error {
  constructor(readonly reason: "moved" | "unproven") {
    super(`The session cookie could not be replaced: ${reason}`);
    this.name = "TicketConflict";
  }
}

export interface Replacement {
  /** What the jar must still hold. */
  readonly expected: Ticket | null;
  readonly next: Ticket | null;
  /** Called before the write and between the steps after it; by throwing it ends and undoes the write. */
  check(): void;
  /** Judges the new ticket while the old one can still be put back. */
  prove?(): Promise<void>;
  /** True once putting the old ticket back has lost its sense. */
  abandoned?(): boolean;
}

const createChangeLog = (jar: TicketJar) => {
  const changes: TicketChange[] = [];
  let wake = () => {};
  const stop = jar.watch((change) => {
    changes.push(change);
    wake();
  });

  /** Position of the first matching change, or -1. Waits by the clock alone: nothing may cut a rollback short. */
  const find = async (from: number, matches: (change: TicketChange) => boolean): Promise<number> => {
    const deadline = Date.now() + OWN_CHANGE_MS;
    for (;;) {
      const index = changes.findIndex((change, at) => at >= from && matches(change));
      const left = deadline - Date.now();
      if (index >= 0 || left <= 0) return index;
      const changed = new Promise<void>((resolve) => {
        wake = resolve;
      });
      await within(changed, left);
    }
  };
  return { changes, find, stop };
};

type Outcome =
  | { readonly kind: "refused" | "unproven" }
  /** Nothing in the log from `end` on belongs to this write. */
  | { readonly kind: "done"; readonly end: number }
  /** The write displaced somebody else's ticket. */
  | { readonly kind: "clobbered"; readonly displaced: Ticket | null };

/**
 * Replaces the ticket only where it is what the caller believes it to be, and takes the replacement back whenever
 * a doubt remains. A jar has no such operation; its reports tell afterwards what a write has displaced.
 */
export const replaceTicket = async (jar: TicketJar, replacement: Replacement): Promise<void> => {
  const { changes, find, stop } = createChangeLog(jar);

  const swap = async (
    expected: Ticket | null,
    next: Ticket | null,
    beforeWrite = () => {},
  ): Promise<Outcome> => {
    const from = changes.length;
    let current = await jar.get();
    if (!sameTicket(current, expected)) return { kind: "refused" };
    beforeWrite();
    if (current && !isInPlace(current)) {
      // Left beside the new ticket it would go on being sent. The jar reports nothing for it.
      await jar.remove();
      current = null;
    }
    if (!next && !current) return { kind: "done", end: changes.length };

    let displaced: Ticket | null;
    let own: number;
    if (next) {
      await jar.set(next);
      own = await find(from, ({ ticket, removed }) => !removed && sameTicket(ticket, next));
      const before = own > from ? changes[own - 1] : undefined;
      displaced = before?.removed && before.cause === "overwrite" ? before.ticket : null;
    } else {
      await jar.remove();
      own = await find(from, ({ removed, cause }) => removed && cause === "explicit");
      displaced = changes[own]?.ticket ?? null;
    }
    if (own < 0) return { kind: "unproven" };
    return sameTicket(displaced, current) ? { kind: "done", end: own + 1 } : { kind: "clobbered", displaced };
  };

  /** Ends as soon as the jar no longer holds `ours`; a ticket that it displaces on the way is put back in turn. */
  const restore = async (ours: Ticket | null, target: Ticket | null): Promise<void> => {
    while (!replacement.abandoned?.()) {
      const outcome = await swap(ours, target).catch(() => null);
      if (outcome && outcome.kind !== "clobbered") return;
      if (outcome) [ours, target] = [target, outcome.displaced];
      await sleep(RECOVERY_PAUSE_MS);
    }
  };

  const { expected, next, check, prove } = replacement;
  let written = false;
  let previous = expected;
  try {
    const outcome = await swap(expected, next, () => {
      check();
      written = true;
    });
    if (outcome.kind === "clobbered") previous = outcome.displaced;
    if (outcome.kind !== "done") {
      throw new TicketConflict(outcome.kind === "unproven" ? "unproven" : "moved");
    }
    check();
    await prove?.();
    const untouched = sameTicket(await jar.get(), next) && changes.length === outcome.end;
    if (!untouched) throw new TicketConflict("moved");
    check();
  } catch (failure) {
    if (written) await restore(next, previous);
    throw failure;
  } finally {
    stop();
  }
};
