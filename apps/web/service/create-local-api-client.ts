import { type ApiClient, createApiClient } from "@rurove/api-client/create-client";
import type { LocalApi, SignedInState } from "@rurove/desktop-contract/local-api";
import { createLastingFetch } from "./create-lasting-fetch";

/** The client of one signed-in session. The shell hands answers over as a whole, so it has no streams. */
export function createLocalApiClient(
  localApi: LocalApi,
  state: Pick<SignedInState, "apiBase" | "epoch">,
): ApiClient {
  const fetch = createLastingFetch(localApi, state);
  const { stream: _unavailable, ...client } = createApiClient({ baseUrl: state.apiBase, fetch });
  return client;
}
