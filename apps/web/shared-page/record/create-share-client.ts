import { type ApiClient, type ApiClientOptions, createApiClient } from "@rurove/api-client/create-client";
import { SHARED_MEETINGS_PATH } from "@rurove/api-client/resources/shared-meetings";

/** Stands for the origin of relative addresses. */
const SAME_ORIGIN = "https://same-origin.invalid";

/** A client for guests: the link's token opens what was shared, and goes nowhere else. */
export function createShareClient({ token, ...options }: ApiClientOptions & { token: string }): ApiClient {
  const send = options.fetch ?? ((url, init) => fetch(url, init));
  const base = new URL(options.baseUrl, SAME_ORIGIN);

  return createApiClient({
    ...options,
    fetch: async (url, init) => {
      const target = new URL(url, base);
      if (target.origin !== base.origin || !target.pathname.startsWith(SHARED_MEETINGS_PATH))
        throw new Error("Share client only supports shared meeting routes");
      const headers = new Headers(init.headers);
      headers.set("X-Meeting-Share", token);
      return send(url, {
        ...init,
        headers,
        cache: "no-store",
        redirect: "error",
        referrerPolicy: "no-referrer",
      });
    },
  });
}
