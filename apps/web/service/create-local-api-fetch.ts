import type { ApiFetch } from "@rurove/api-client/create-client";
import { LOCAL_API_METHODS, type LocalApi, type LocalApiMethod } from "@rurove/desktop-contract/local-api";
import { encodeLocalApiBody } from "./encode-local-api-body";
import { noteAnswer } from "./heard-answers";
import { LocalApiError } from "./local-api-error";
import { requestGate } from "./request-gate";
import { noteServiceTime } from "./service-time";

const EMPTY_STATUSES = [204, 205, 304];
/** The shell sets both itself. */
const DROPPED_HEADERS = ["content-type", "accept"];

/** Hands each request to the shell, which sends it under the session of this epoch. */
export function createLocalApiFetch(
  localApi: LocalApi,
  { apiBase, epoch }: { apiBase: string; epoch: string },
): ApiFetch {
  const base = apiBase.replace(/\/+$/, "");

  return async (url, { method = "GET", headers, body, signal }) => {
    if (!url.startsWith(`${base}/`)) throw new LocalApiError("unsafe_target");
    const verb = method.toUpperCase() as LocalApiMethod;
    if (!LOCAL_API_METHODS.includes(verb)) throw new LocalApiError("invalid_argument");
    throwIfAborted(signal);
    const given = new Headers(headers);
    const id = newLocalRequestId();
    const wireBody = encodeLocalApiBody(body, given.get("content-type"));
    const answer = requestGate.pass(async () => {
      throwIfAborted(signal);
      return localApi.request({
        version: 1,
        id,
        epoch,
        method: verb,
        path: url.slice(base.length),
        headers: Object.fromEntries([...given].filter(([name]) => !DROPPED_HEADERS.includes(name))),
        body: wireBody,
      });
    });
    const result = await untilAborted(answer, signal, () => localApi.cancel(id));
    if (!result.ok) throw new LocalApiError(result.code);
    const { status, headers: received, body: bytes } = result.value;
    const response = new Response(EMPTY_STATUSES.includes(status) ? null : bytes && new Uint8Array(bytes), {
      status,
      headers: received.map(([name, value]) => [name, value]),
    });
    noteServiceTime(response.headers.get("date"));
    noteAnswer(status);
    return response;
  };
}

export function newLocalRequestId(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  return Array.from(bytes, (byte) => byte.toString(16).padStart(2, "0")).join("");
}

const abortReason = (signal: AbortSignal): unknown =>
  signal.reason ?? new DOMException("The operation was aborted.", "AbortError");

function throwIfAborted(signal: AbortSignal | null | undefined): void {
  if (signal?.aborted) throw abortReason(signal);
}

/** The answer, or the signal's reason as soon as it fires; what comes later is dropped. */
function untilAborted<T>(
  answer: Promise<T>,
  signal: AbortSignal | null | undefined,
  cancel: () => void,
): Promise<T> {
  if (!signal) return answer;
  return new Promise((resolve, reject) => {
    const abort = () => {
      cancel();
      reject(abortReason(signal));
    };
    signal.addEventListener("abort", abort, { once: true });
    answer.then(resolve, reject).finally(() => signal.removeEventListener("abort", abort));
  });
}
