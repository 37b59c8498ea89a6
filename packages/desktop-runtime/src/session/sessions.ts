import type * as Electron from "electron";
import { whole } from "../whole";
import { BrowsingSession } from "./browsing-session";
import { createPartition } from "./partition";
import type { PartitionHost } from "./partition-host";

/** Every partition name has one session, from its first mention to the end of the process. */
export const createSessions = (host: PartitionHost) => {
  const sessions = new Map<string, BrowsingSession>();
  const named = (partition = ""): BrowsingSession => {
    const session = sessions.get(partition) ?? new BrowsingSession(createPartition(partition, host));
    sessions.set(partition, session);
    return session;
  };

  return {
    named,
    session: {
      fromPartition: (partition: string) => whole<Electron.Session>(named(partition)),
    } satisfies Partial<typeof Electron.session>,

    net: {
      request(options: Electron.ClientRequestConstructorOptions | string) {
        const { session, partition, ...request } = typeof options === "string" ? { url: options } : options;
        const { partition: own } = session ? whole<BrowsingSession>(session) : named(partition);
        return whole<Electron.ClientRequest>(own.request(request));
      },
      fetch: (input: string | Request, init?: RequestInit) => named().fetch(input, init),
    } satisfies Partial<Electron.Net>,
  };
};

export type Sessions = ReturnType<typeof createSessions>;
