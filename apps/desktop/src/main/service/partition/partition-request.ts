import type { ClientRequest, Session } from "electron";
import { net } from "electron";

export interface Target {
  readonly method: string;
  readonly url: string;
}

/** A request of the shell's own on a partition: with its cookies, past every cache, redirects left to the caller. */
export const partitionRequest =
  (partition: Session) =>
  ({ method, url }: Target): ClientRequest =>
    net.request({
      session: partition,
      method,
      url,
      credentials: "include",
      redirect: "manual",
      cache: "no-store",
    });
