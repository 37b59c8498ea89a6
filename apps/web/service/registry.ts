import type { ApiClient } from "@rurove/api-client/create-client";

let client: ApiClient | null = null;
let runSignOut: (() => Promise<unknown>) | null = null;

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

export function registerSignOut(signOut: () => Promise<unknown>): void {
  runSignOut = signOut;
}

export async function signOut(): Promise<void> {
  if (!runSignOut) throw notSignedIn();
  const result = (await runSignOut()) as { ok?: boolean } | undefined;
  if (result?.ok === false)
    throw Object.assign(new Error("Sign-out failed"), { code: "logout_failed", status: 0 });
}

const notSignedIn = () =>
  Object.assign(new Error("Not signed in"), { code: "not_authenticated", status: 401 });
