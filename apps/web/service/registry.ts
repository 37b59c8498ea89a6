import { type ApiClient, type ApiFetch, createApiClient } from "@rurove/api-client/create-client";

/** The client of whoever is signed in. Components keep the one they took; a new session builds them anew. */
let registered: ApiClient | null = null;
let createWithTimeout: ((timeoutMs: number) => ApiClient) | null = null;
let runSignOut: (() => Promise<unknown>) | null = null;

export interface ApiClientRequest {
  /** Counts only together with `fetch`: the registered client has its own. */
  baseUrl: string;
  /** Asks for a plain client that needs no session. */
  fetch?: ApiFetch;
  timeoutMs?: number;
}

export function registerApiClient(
  client: ApiClient | null,
  factory: ((timeoutMs: number) => ApiClient) | null = null,
): void {
  registered = client;
  createWithTimeout = client && factory;
}

export function getApiClient(request: ApiClientRequest = { baseUrl: "" }): ApiClient {
  if (request.fetch) return createApiClient(request);
  if (!registered) throw notSignedIn();
  if (request.timeoutMs !== undefined && createWithTimeout) return createWithTimeout(request.timeoutMs);
  return registered;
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
