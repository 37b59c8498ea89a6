import type { ApiClient } from "@rurove/api-client/create-client";

let client: ApiClient | null = null;

export function registerApiClient(signedIn: ApiClient): void {
  client = signedIn;
}

/** The client of whoever is signed in: the same one for as long as the session lasts. */
export function getApiClient(): ApiClient {
  if (!client) throw notSignedIn();
  return client;
}

const notSignedIn = () =>
  Object.assign(new Error("Not signed in"), { code: "not_authenticated", status: 401 });
