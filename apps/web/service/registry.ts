import type { ApiClient } from "@rurove/api-client/create-client";
import { beginSession } from "../lib/of-session";

let client: ApiClient | null = null;

/** `member`: who it is, and in which organisation. */
export function registerApiClient(signedIn: ApiClient, member: string | null = null): void {
  client = signedIn;
  beginSession(signedIn, member);
}

/** The client of whoever is signed in: the same one for as long as the session lasts. */
export function getApiClient(): ApiClient {
  if (!client) throw notSignedIn();
  return client;
}

const notSignedIn = () =>
  Object.assign(new Error("Not signed in"), { code: "not_authenticated", status: 401 });
