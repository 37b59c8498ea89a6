import type { ApiClient } from "@rurove/api-client/create-client";
import { type AccountProfile, getAccountProfile } from "@rurove/api-client/resources/auth";
import { changedTo } from "./changed";
import { getApiClient } from "./registry";

const reads = new WeakMap<ApiClient, Promise<AccountProfile>>();

/**
 * The member's profile, read once for everybody who needs it. A change of role, organisation or standing makes a
 * new session, and with it a new client.
 */
export function loadAccountProfile(client: ApiClient): Promise<AccountProfile> {
  return reads.get(client) ?? reloadAccountProfile(client);
}

export function reloadAccountProfile(client: ApiClient): Promise<AccountProfile> {
  const read = getAccountProfile(client);
  reads.set(client, read);
  // A failure is not kept: the next to ask tries again.
  read.catch(() => reads.get(client) === read && reads.delete(client));
  return read;
}

/** For whoever has changed the profile, in place of `changedTo`: the service answers with the new one. */
export function profileChangedTo(profile: AccountProfile): void {
  reads.set(getApiClient(), Promise.resolve(profile));
  changedTo(profile, loadAccountProfile);
}
