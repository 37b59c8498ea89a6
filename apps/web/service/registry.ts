import type { ApiClient } from "@rurove/api-client/create-client";
import { beginSession } from "../lib/of-session";

export interface SignedInMember {
  userId: string;
  orgId: string;
}

let client: ApiClient | null = null;
const members = new WeakMap<ApiClient, SignedInMember>();

export function registerApiClient(signedIn: ApiClient, member: SignedInMember | null = null): void {
  client = signedIn;
  if (member) members.set(signedIn, member);
  beginSession(signedIn, member && `${member.userId} ${member.orgId}`);
}

/** Whose client it is. Nobody has to ask the service for that, which may be out of reach. */
export function memberOf(signedIn: ApiClient): SignedInMember {
  const member = members.get(signedIn);
  if (!member) throw notSignedIn();
  return member;
}

/** The client of whoever is signed in: the same one for as long as the session lasts. */
export function getApiClient(): ApiClient {
  if (!client) throw notSignedIn();
  return client;
}

const notSignedIn = () =>
  Object.assign(new Error("Not signed in"), { code: "not_authenticated", status: 401 });
