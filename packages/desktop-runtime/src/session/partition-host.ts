import type * as Electron from "electron";
import type { ClientRequest } from "./client-request";
import type { Cookies } from "./cookies";
import type { RequestHooks } from "./web-request";

/**
 * The seam between the two halves of a session: the partition (cookies, hooks and the shell's own requests) lives
 * in Node, the pages of that session (schemes, permissions, downloads) live in the browser.
 */

/** What a partition takes from the application around it. */
export interface PartitionHost {
  /** The application's name, under which the user's keyring holds the key of the cookies. */
  readonly application: string;
  /** Folder of everything that persistent partitions keep. */
  readonly userData: string;
}

/** What the application takes from a partition. */
export interface Partition {
  readonly cookies: Cookies;
  /** Every request passes them, whoever sends it: the shell through the partition, or a page. */
  readonly hooks: RequestHooks;
  request(options: Electron.ClientRequestConstructorOptions): ClientRequest;
  fetch(input: string | URL | Request, init?: RequestInit): Promise<Response>;
  /** Forgets cookies and whatever else the partition keeps. */
  clear(): Promise<void>;
}

/** "persist:<name>" is kept on disk, any other name only in memory. Exported by `./partition`. */
export type CreatePartition = (name: string, host: PartitionHost) => Partition;
