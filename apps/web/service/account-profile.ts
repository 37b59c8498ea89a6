import type { AskingClient } from "@rurove/api-client/create-client";
import { type AccountProfile, getAccountProfile } from "@rurove/api-client/resources/auth";
import { ofSession } from "../lib/of-session";
import { changedTo, everythingChanged } from "./changed";

const known = ofSession(() => ({ profile: null as Promise<AccountProfile> | null }));

/**
 * The member's profile, read once for everybody who needs it. With the client of an earlier session it is still the
 * profile of that one's member.
 */
export const loadAccountProfile = (client: AskingClient): Promise<AccountProfile> =>
  known(client).profile ?? reloadAccountProfile(client);

export function reloadAccountProfile(client: AskingClient): Promise<AccountProfile> {
  const own = known(client);
  const read = getAccountProfile(client);
  own.profile = read;
  // A failure is not kept: the next to ask tries again.
  read.catch(() => {
    if (own.profile === read) own.profile = null;
  });
  return read;
}

/** A change has failed, which says that something may be different from what the pages show, but not what. */
export function askAllAnew(client: AskingClient): void {
  known(client).profile = null;
  everythingChanged();
}

/** For whoever has changed the profile, in place of `changedTo`: the service answers with the new one. */
export function profileChangedTo(profile: AccountProfile): void {
  known().profile = Promise.resolve(profile);
  changedTo(profile, loadAccountProfile);
}
