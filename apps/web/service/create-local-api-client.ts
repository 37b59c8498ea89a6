import { type ApiClient, createApiClient } from "@rurove/api-client/create-client";
import { ASSISTANT_QUESTION_TIMEOUT_MS } from "@rurove/api-client/resources/assistant";
import { FILE_IMPORT_TIMEOUT_MS } from "@rurove/api-client/resources/sessions";
import type { LocalApi, SignedInState } from "@rurove/desktop-contract/local-api";
import { createLastingFetch } from "./create-lasting-fetch";

const FILE_IMPORT_PATHS = ["/api/v1/sessions/upload-audio", "/api/v1/sessions/import-transcript"];
const ASSISTANT_QUESTION_PATH = /^\/api\/v1\/sessions\/[^/]+\/assistant\/questions$/;

/** The client of one signed-in session. It waits longer for what takes long, unless told a time. */
export function createLocalApiClient(
  localApi: LocalApi,
  state: Pick<SignedInState, "apiBase" | "epoch">,
  { timeoutMs }: { timeoutMs?: number } = {},
): ApiClient {
  const options = { baseUrl: state.apiBase, fetch: createLastingFetch(localApi, state) };
  const { stream: _unavailable, ...client } = createApiClient({ ...options, timeoutMs });
  const imports = createApiClient({ ...options, timeoutMs: timeoutMs ?? FILE_IMPORT_TIMEOUT_MS });
  const assistant = createApiClient({ ...options, timeoutMs: timeoutMs ?? ASSISTANT_QUESTION_TIMEOUT_MS });

  function clientForPost(path: string, value: unknown): ApiClient {
    if (value instanceof FormData && FILE_IMPORT_PATHS.includes(path)) return imports;
    return ASSISTANT_QUESTION_PATH.test(path) ? assistant : client;
  }

  return {
    ...client,
    post: (path, value, postOptions) => clientForPost(path, value).post(path, value, postOptions),
  };
}
