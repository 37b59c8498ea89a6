import { STORAGE_DOMAIN } from "@rurove/desktop-contract/settings";

const HOST = new RegExp(
  `^[a-z0-9][a-z0-9.-]*\\.s3(?:[.-][a-z0-9-]+)?\\.${STORAGE_DOMAIN.replaceAll(".", "\\.")}$`,
);

/** Whether recorded audio may be fetched there: an address of the object storage, and nothing else in it. */
export const isStorageUrl = (value: unknown): value is string => {
  if (typeof value !== "string" || value.includes("#") || !URL.canParse(value)) return false;
  const { protocol, username, password, port, hostname } = new URL(value);
  return protocol === "https:" && `${username}${password}${port}` === "" && HOST.test(hostname);
};
