import { createHash, randomBytes } from "node:crypto";
import { ApiClientError, type ApiFetch, createApiClient } from "@rurove/api-client/create-client";
import {
  cancelDesktopAuthFlow,
  type DesktopAuthFlowInput,
  exchangeDesktopAuthFlow,
  startDesktopAuthFlow,
} from "@rurove/api-client/resources/desktop-auth";
import type { Locale } from "@rurove/desktop-contract/paths";
import { isUuidV4, record, safeInteger } from "@rurove/desktop-contract/record";
import { sleep } from "../../waiting";
import { boundFetch, UnexpectedRedirect } from "../partition/partition-fetch";
import type { Attempt } from "./attempt";
import { AuthFailure } from "./auth-failure";

const MAX_FLOW_MS = 10 * 60_000;
const MAX_WAIT_SECONDS = 60;
const MAX_TRANSPORT_FAILURES = 3;
const CANCEL_TIMEOUT_MS = 5000;

const EXPIRY = /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d(?:\.\d{1,6})?Z$/;

export interface Flow {
  readonly id: string;
  readonly verifier: string;
}

export interface BrowserFlowOptions {
  readonly attempt: Attempt;
  readonly fetch: ApiFetch;
  readonly apiOrigin: string;
  readonly appOrigin: string;
  readonly locale: Locale;
  readonly purpose: DesktopAuthFlowInput["purpose"];
  /** Appended to the page's address for the browser only. */
  readonly fragment?: string;
  readonly openBrowser: (url: string) => Promise<unknown>;
  /** The service knows the flow from now on, so it has to hear when nobody waits for it any more. */
  readonly started: (flow: Flow) => void;
}

const waitSeconds = (value: unknown): number => {
  if (!safeInteger(value, 1) || value > MAX_WAIT_SECONDS) throw new AuthFailure("internal_error");
  return value;
};

/** Tells 200, 201 and 202 apart, which the client does not. */
const statusKeepingClient = (fetch: ApiFetch, baseUrl: string) => {
  let status = 0;
  const client = createApiClient({
    baseUrl,
    async fetch(url, init) {
      const response = await fetch(url, init);
      status = response.status;
      return response;
    },
  });
  return { client, status: () => status };
};
type StatusKeepingClient = ReturnType<typeof statusKeepingClient>;

const start = async ({ client, status }: StatusKeepingClient, options: BrowserFlowOptions) => {
  const { attempt, appOrigin, locale, purpose, fragment = "", openBrowser, started } = options;
  const verifier = randomBytes(32).toString("base64url");
  const begun = Date.now();
  const answer = await startDesktopAuthFlow(client, {
    code_challenge: createHash("sha256").update(verifier).digest("base64url"),
    code_challenge_method: "S256",
    locale,
    return_path: `/${locale}/meetings`,
    purpose,
  });
  const flow = record(answer, ["flow_id", "verification_url", "expires_at", "poll_interval_seconds"]);
  if (status() !== 201 || !flow || !isUuidV4(flow.flow_id)) throw new AuthFailure("internal_error");
  started({ id: flow.flow_id, verifier });
  attempt.ensureCurrent();

  const expires = typeof flow.expires_at === "string" && EXPIRY.test(flow.expires_at) ? flow.expires_at : "";
  const remaining = Date.parse(expires) - Date.now();
  if (Number.isNaN(remaining)) throw new AuthFailure("internal_error");
  const pollSeconds = waitSeconds(flow.poll_interval_seconds);

  const connectUrl = `${appOrigin}/${locale}/desktop/connect?flow_id=${flow.flow_id}`;
  if (flow.verification_url !== connectUrl) throw new AuthFailure("unsafe_target");
  await openBrowser(connectUrl + fragment).catch(() => {
    throw new AuthFailure("browser_unavailable");
  });
  attempt.ensureCurrent();
  // An expiry that makes no sense on this computer's clock says nothing.
  const lifetime = remaining > 0 && remaining <= MAX_FLOW_MS ? remaining : MAX_FLOW_MS;
  return { flowId: flow.flow_id, verifier, connectUrl, pollSeconds, deadline: begun + lifetime };
};

/** How long the service wants to be left alone, or null when the failure is no call for patience. */
const askedToWait = (error: unknown): number | null => {
  if (!(error instanceof ApiClientError) || error.status !== 429) return null;
  const { details } = error;
  return waitSeconds(Array.isArray(details) ? undefined : details?.retry_after_seconds);
};

const isTransportFailure = (error: unknown) =>
  ![ApiClientError, UnexpectedRedirect, AuthFailure].some((known) => error instanceof known);

/** Sends the member to the browser and waits until the service says that the flow has connected. */
export const runBrowserFlow = async (options: BrowserFlowOptions): Promise<{ connectUrl: string }> => {
  const { attempt, fetch, apiOrigin } = options;
  const service = statusKeepingClient(boundFetch(fetch, attempt.signal), apiOrigin);
  const { flowId, verifier, connectUrl, pollSeconds, deadline } = await start(service, options);

  let seconds = pollSeconds;
  let failures = 0;
  for (;;) {
    await sleep(Math.min(seconds * 1000, deadline - Date.now()), attempt.signal);
    attempt.ensureCurrent();
    if (Date.now() >= deadline) throw new AuthFailure("operation_timeout");

    try {
      const answer = await exchangeDesktopAuthFlow(service.client, flowId, verifier);
      attempt.ensureCurrent();
      failures = 0;
      if (service.status() === 200 && record(answer, ["status"])?.status === "connected")
        return { connectUrl };
      const pending = record(answer, ["status", "retry_after_seconds"]);
      if (service.status() !== 202 || pending?.status !== "pending") throw new AuthFailure("internal_error");
      seconds = Math.max(waitSeconds(pending.retry_after_seconds), pollSeconds);
    } catch (error) {
      attempt.ensureCurrent();
      const asked = askedToWait(error);
      if (asked !== null) {
        seconds = asked;
        continue;
      }
      failures += 1;
      if (!isTransportFailure(error) || failures >= MAX_TRANSPORT_FAILURES) throw error;
    }
  }
};

/** Sent even though the attempt has ended, so nothing but its own short deadline cuts it. */
export const cancelBrowserFlow = (
  fetch: ApiFetch,
  apiOrigin: string,
  { id, verifier }: Flow,
): Promise<void> => {
  const unstopped = new AbortController().signal;
  const client = createApiClient({
    baseUrl: apiOrigin,
    fetch: boundFetch(fetch, unstopped, CANCEL_TIMEOUT_MS),
  });
  return cancelDesktopAuthFlow(client, id, verifier);
};
