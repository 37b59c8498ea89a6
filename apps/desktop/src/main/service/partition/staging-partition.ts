import { randomUUID } from "node:crypto";
import { type Session, session } from "electron";
import type { PartitionChannel } from "./partition-channel";
import { partitionFetch } from "./partition-fetch";
import { partitionRequest } from "./partition-request";
import { ticketJar } from "./ticket-jar";

/**
 * A partition in memory for one sign-in: it may receive and try a session cookie that the pages' partition knows
 * nothing of. Nothing of it outlives the sign-in.
 */
export interface Staging {
  /** Fails once the staging is revoked. */
  readonly channel: PartitionChannel;
  /**
   * Runs work that may go on after the revocation and that cleaning up waits for; null once that has begun.
   */
  job<T>(work: (channel: PartitionChannel) => Promise<T>): Promise<T> | null;
  /** No response sets a cookie from now on. */
  revoke(): void;
  /** Waits for everything under way, forgets it all, and fails if a cookie is left. */
  cleanup(): Promise<void>;
}

/** Follows every request of the partition, also those the platform makes by itself. */
const followRequests = ({ webRequest }: Session) => {
  const running = new Set<number>();
  let closed = false;
  let revoked = false;
  let drained = () => {};
  const ended = ({ id }: { id: number }) => {
    running.delete(id);
    if (running.size === 0) drained();
  };

  webRequest.onBeforeRequest(({ id }, answer) => {
    if (!closed) running.add(id);
    answer({ cancel: closed });
  });
  webRequest.onHeadersReceived(({ responseHeaders = {} }, answer) => {
    const harmless = Object.entries(responseHeaders).filter(([name]) => name.toLowerCase() !== "set-cookie");
    answer({ responseHeaders: revoked ? Object.fromEntries(harmless) : responseHeaders });
  });
  webRequest.onCompleted(ended);
  webRequest.onErrorOccurred(ended);

  return {
    revoke: () => {
      revoked = true;
    },
    drain: async () => {
      closed = true;
      if (running.size === 0) return;
      await new Promise<void>((resolve) => {
        drained = resolve;
      });
    },
  };
};

export const openStaging = (apiOrigin: string): Staging => {
  // Without the prefix "persist:" the platform keeps a partition in memory only.
  const partition = session.fromPartition(`rurove-desktop-auth-${randomUUID()}`, { cache: false });
  const requests = followRequests(partition);
  const fetch = partitionFetch(partitionRequest(partition));
  const jar = ticketJar(partition, apiOrigin);

  const pending = new Set<Promise<unknown>>();
  let revoked = false;
  let cleaned: Promise<void> | undefined;

  const track = <T>(work: Promise<T>): Promise<T> => {
    const settled: Promise<unknown> = work.catch(() => {}).finally(() => pending.delete(settled));
    pending.add(settled);
    return work;
  };
  const channelWhile = (open: () => boolean): PartitionChannel => {
    const run = <T>(work: () => Promise<T>): Promise<T> =>
      open() ? track(work()) : Promise.reject(new Error("Staging session revoked"));
    return {
      fetch: (url, init) => run(() => fetch(url, init)),
      jar: {
        get: () => run(jar.get),
        set: (ticket) => run(() => jar.set(ticket)),
        remove: () => run(jar.remove),
      },
    };
  };

  const revoke = () => {
    revoked = true;
    requests.revoke();
  };
  const clean = async () => {
    revoke();
    while (pending.size > 0) await Promise.all(pending);
    await requests.drain();
    await partition.clearStorageData();
    await partition.cookies.flushStore();
    if ((await partition.cookies.get({})).length > 0)
      throw new Error("Staging session kept cookies after cleanup");
  };

  return {
    channel: channelWhile(() => !revoked),
    job(work) {
      if (cleaned) return null;
      let open = true;
      return track(
        work(channelWhile(() => open)).finally(() => {
          open = false;
        }),
      );
    },
    revoke,
    cleanup: () => {
      cleaned ??= clean();
      return cleaned;
    },
  };
};
