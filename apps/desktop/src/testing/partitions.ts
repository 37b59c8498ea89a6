import { createPartition } from "@rurove/desktop-runtime/session/partition";
import type { Partition } from "@rurove/desktop-runtime/session/partition-host";
import type { ClientRequestConstructorOptions, Session } from "electron";

/** The platform's partitions without its pages. Tests put this in the place of the module "electron". */

const partitions = new Map<string, Session>();

const openPartition = (name: string): Session => {
  const partition = createPartition(name, { application: "test", userData: "" });
  return Object.assign(partition, {
    webRequest: partition.hooks.shell,
    clearStorageData: partition.clear,
  }) as unknown as Session;
};

export const session = {
  fromPartition(name: string): Session {
    const partition = partitions.get(name) ?? openPartition(name);
    partitions.set(name, partition);
    return partition;
  },
};

export const net = {
  request: ({ session: partition, ...options }: ClientRequestConstructorOptions) =>
    (partition as unknown as Partition).request(options),
};
