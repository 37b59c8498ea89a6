import type { ApiClient, AskingClient } from "@rurove/api-client/create-client";
import { beginSession } from "../lib/of-session";

export interface SignedInMember {
  userId: string;
  orgId: string;
}

let client: ApiClient | null = null;
const members = new WeakMap<AskingClient, SignedInMember>();

export function registerApiClient(signedIn: ApiClient, member: SignedInMember | null = null): void {
  client = signedIn;
  if (member) members.set(signedIn, member);
  beginSession(signedIn, member && `${member.userId} ${member.orgId}`);
}

/** Whose client it is. Nobody has to ask the service for that, which may be out of reach. */
export function memberOf(signedIn: AskingClient): SignedInMember {
  const member = members.get(signedIn);
  if (!member) throw notSignedIn();
  return member;
}

/** What whoever is signed in can ask with: the same one for as long as the session lasts. */
export const getApiClient = (): AskingClient => getWholeClient();

/** Can change things, too: what changes something goes through `saving`, so that its outcome finds the member. */
export function getWholeClient(): ApiClient {
  if (!client) throw notSignedIn();
  return client;
}

/**
 * For what goes on longer than a session: the client of whoever is signed in now, also when he has signed in again
 * meanwhile. Throws as long as it is somebody else, or nobody.
 */
export function lastingClient(): () => ApiClient {
  const first = getWholeClient();
  const owner = members.get(first);
  return () => {
    const now = getWholeClient();
    const member = members.get(now);
    const isSame = owner && member?.userId === owner.userId && member.orgId === owner.orgId;
    if (now !== first && !isSame) throw notSignedIn();
    return now;
  };
}

const notSignedIn = () =>
  Object.assign(new Error("Not signed in"), { code: "not_authenticated", status: 401 });
