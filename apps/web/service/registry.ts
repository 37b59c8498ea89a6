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

/** For code that loads a page before it is on screen. */
export const getServerClient = async (): Promise<ApiClient> => getApiClient();

const notSignedIn = () =>
  Object.assign(new Error("Not signed in"), { code: "not_authenticated", status: 401 });
