import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import type { ShareChange, ShareState } from "@rurove/api-client/resources/shares";
import { registerApiClient } from "../../service/registry";

interface Asked {
  method: "get" | "post" | "put" | "delete";
  body: ShareChange;
  /** Answers a question or, when it was a change, confirms it. */
  answer: (record: ShareState, requestId?: string) => Promise<void>;
  /** With a status the service refuses; without one nobody answers. */
  fail: (status?: number) => Promise<void>;
}

const handled = () => new Promise<void>((resolve) => setTimeout(resolve));

/** A service that answers when the test says so, in any order. */
export function pretendService() {
  const asked: Asked[] = [];
  const ask =
    (method: Asked["method"]) =>
    (_path: string, body: ShareChange): Promise<unknown> =>
      new Promise((resolve, reject) =>
        asked.push({
          method,
          body,
          answer(state, request_id = body.request_id) {
            resolve(method === "get" ? state : { request_id, state });
            return handled();
          },
          fail(status) {
            reject(
              status ? new ApiClientError(status, "share.refused", "") : new TypeError("Failed to fetch"),
            );
            return handled();
          },
        }),
      );
  const client = {
    get: ask("get"),
    post: ask("post"),
    put: ask("put"),
    delete: ask("delete"),
  } as unknown as ApiClient;
  registerApiClient(client);
  return {
    client,
    asked,
    /** What it was asked last */
    last: () => asked.at(-1) as Asked,
  };
}
