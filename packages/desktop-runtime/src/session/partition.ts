import { join } from "node:path";
import { lastingPath } from "../launch/user-data";
import { ClientRequest } from "./client-request";
import { createCookieStoreFile } from "./cookie-store-file";
import { Cookies } from "./cookies";
import { createFetch } from "./fetch";
import { createKeyring } from "./keyring";
import type { CreatePartition, PartitionHost } from "./partition-host";
import { createStoreKeys } from "./store-keys";
import { createRequestHooks } from "./web-request";

const PERSISTENT = "persist:";

const cookieFile = (name: string, { application, userData }: PartitionHost) => {
  const folder = lastingPath(userData, "partitions");
  return createCookieStoreFile(
    join(folder, encodeURIComponent(name), "cookies"),
    createStoreKeys(createKeyring(application), join(folder, "key")),
  );
};

export const createPartition: CreatePartition = (name, host) => {
  const cookies = new Cookies(
    name.startsWith(PERSISTENT) ? cookieFile(name.slice(PERSISTENT.length), host) : null,
  );
  const context = { cookies, hooks: createRequestHooks(), userAgent: host.application };
  return {
    cookies,
    hooks: context.hooks,
    request: (options) => new ClientRequest(context, options),
    fetch: createFetch(context),
    clear: () => cookies.clear(),
  };
};
