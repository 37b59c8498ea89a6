import { createApiClient } from "@rurove/api-client/create-client";
import type { LocalIdentity } from "@rurove/desktop-contract/local-api";
import { sleep } from "../../waiting";
import type { FencedWrites } from "../partition/fenced-writes";
import type { PersistentChannel } from "../partition/partition-channel";
import { boundFetch } from "../partition/partition-fetch";
import { isValidTicket, sameTicket, type Ticket } from "../partition/ticket-jar";
import { readIdentity } from "./read-identity";
import { SessionFailure } from "./session-failure";
import { type SessionState, subjectOf } from "./session-state";

const REQUEST_TIMEOUT_MS = 15_000;
const RETRY_DELAYS_MS = [1000, 2000, 4000];
/** How often one verification reads again at once because the ticket changed under it. */
const MAX_ROUNDS = 3;
/** How soon to try again when a running recording keeps a failure from being published. */
const HELD_RETRY_MS = 15_000;

const NEVER_ABORTED = new AbortController().signal;

export interface VerificationOptions {
  readonly apiBase: string;
  readonly persistent: PersistentChannel;
  readonly writes: FencedWrites;
  readonly state: SessionState;
  readonly isRecording: () => boolean;
}

/** Asks the service who is signed in, whenever the ticket has changed or somebody has a doubt, and publishes it. */
export const createVerification = ({
  apiBase,
  persistent,
  writes,
  state,
  isRecording,
}: VerificationOptions) => {
  const { jar, responseWrites } = persistent;
  /** The last ticket known to be the session's own; it has no subject before it was verified. */
  let accepted: { ticket: Ticket | null; writes: number; subject: string | null } | null = null;
  let cookieChanges = 0;
  /** Whether the running verification has sent a request yet. */
  let asked = false;
  let retry: NodeJS.Timeout | undefined;
  let disposed = false;

  const marker = () => `${cookieChanges}:${responseWrites()}`;

  const client = createApiClient({
    baseUrl: apiBase,
    fetch: boundFetch(
      async (url, init) => {
        await writes.free();
        asked = true;
        return persistent.fetch(url, init);
      },
      NEVER_ABORTED,
      REQUEST_TIMEOUT_MS,
    ),
  });

  /**
   * Whether the ticket may name this member. A response can swap it behind the session's back; if it then names
   * somebody else, the accepted ticket is put back.
   */
  const reconcile = async (ticket: Ticket | null, seenWrites: number, identity: LocalIdentity) => {
    const subject = subjectOf(identity);
    const known = accepted;
    if (
      !known ||
      sameTicket(ticket, known.ticket) ||
      seenWrites === known.writes ||
      subject === known.subject
    ) {
      accepted = { ticket, writes: seenWrites, subject };
      return true;
    }
    const restore = async () => {
      if (!sameTicket(await jar.get(), ticket)) return;
      if (isValidTicket(known.ticket, apiBase)) await jar.set(known.ticket);
      else await jar.remove();
    };
    await writes.run(() => true, restore).catch(() => {});
    return false;
  };

  /** Null when the ticket changed while the service was asked. */
  const read = async (): Promise<LocalIdentity | null> => {
    await writes.free();
    const before = marker();
    const seenWrites = responseWrites();
    const ticket = await jar.get();
    const identity = await readIdentity(client);
    if (disposed || marker() !== before) return null;
    return (await reconcile(ticket, seenWrites, identity)) ? identity : null;
  };

  /** A recording outlives an outage: its page stays until the service has really said something else. */
  const giveUp = async () => {
    const untouched = sameTicket(await jar.get(), accepted?.ticket ?? null);
    if (disposed) return;
    if (state.current().status === "signed-in" && untouched && isRecording()) {
      clearTimeout(retry);
      retry = setTimeout(request, HELD_RETRY_MS);
    } else {
      state.publish({ status: "unknown", problem: "unreachable" });
    }
  };

  const verify = async (): Promise<void> => {
    const delays = [...RETRY_DELAYS_MS];
    let rounds = 0;
    while (!disposed) {
      let final = false;
      try {
        const identity = await read();
        if (disposed) return;
        if (identity) {
          state.publish(identity);
          return;
        }
        rounds += 1;
        if (rounds < MAX_ROUNDS) continue;
      } catch (error) {
        final = error instanceof SessionFailure;
      }
      const delay = final ? undefined : delays.shift();
      if (delay === undefined) return giveUp();
      await sleep(delay);
    }
  };

  let running: Promise<void> | null = null;
  let queued: Promise<void> | null = null;

  /** One verification runs and one more waits: whoever asks meanwhile gets an answer that began after asking. */
  const request = (): Promise<void> => {
    if (disposed) return Promise.resolve();
    if (!running) {
      asked = false;
      running = verify().finally(() => {
        running = null;
      });
      return running;
    }
    // Still waiting for a change of the ticket to end: its answer will be as new as that of another one.
    if (!asked) return running;
    queued ??= running.then(() => {
      queued = null;
      return request();
    });
    return queued;
  };

  const unwatch = jar.watch(() => {
    cookieChanges += 1;
    void request();
  });
  void request();

  return {
    request,
    /** Compare before and after a request to see whether the ticket was touched meanwhile. */
    marker,
    /** Resolves when no verification is running or waiting. */
    async idle(): Promise<void> {
      while (running) await (queued ?? running);
    },
    /** The session has changed the ticket itself. */
    accept(ticket: Ticket | null, seenWrites: number): void {
      accepted = { ticket, writes: seenWrites, subject: null };
    },
    dispose(): void {
      disposed = true;
      clearTimeout(retry);
      unwatch();
    },
  };
};
