const DEFAULT_TIMEOUT_MS = 30_000;

export type ApiFetch = (url: string, init: RequestInit) => Promise<Response>;

export interface ApiClientOptions {
  /** Empty for addresses relative to the page. */
  baseUrl: string;
  fetch?: ApiFetch;
}

export interface RequestOptions {
  /** How long the answer may take; the request's wrapper knows. */
  timeoutMs?: number;
}

/**
 * Paths are relative to `baseUrl`. A method without a matching answer rejects, it never resolves to an error. Nothing here
 * changes what a member has.
 */
export interface AskingClient {
  readonly baseUrl: string;
  get<T>(path: string, options?: RequestOptions): Promise<T>;
  /** A question with a body */
  ask<T>(path: string, value?: unknown, options?: RequestOptions): Promise<T>;
  askBlob(path: string, value?: unknown, options?: RequestOptions): Promise<Blob>;
  download(path: string): Promise<Blob>;
  /** Refuses an answer of another media type. */
  getBlob(path: string, contentType: string): Promise<Blob>;
  /** The answer with its body unread. Absent where the transport cannot stream. */
  stream?(path: string, signal?: AbortSignal, value?: unknown): Promise<Response>;
}

/** Can change what its members have, too. */
export interface ApiClient extends AskingClient {
  /** Form data is sent as it is, any other value as JSON; `keepalive` lets the request outlive the page. */
  post<T>(path: string, value?: unknown, options?: RequestOptions & { keepalive?: boolean }): Promise<T>;
  put<T>(path: string, value?: unknown, options?: RequestOptions): Promise<T>;
  putBinary<T>(path: string, bytes: BodyInit, headers?: Record<string, string>): Promise<T>;
  patch<T>(path: string, value?: unknown): Promise<T>;
  delete<T>(path: string, value?: unknown, options?: RequestOptions): Promise<T>;
}

/** Fields by name for most errors, a list for a refused request body. */
export type ApiErrorDetails = Record<string, unknown> | unknown[];

/** The body of a failed answer; every member may be missing. */
export interface ErrorEnvelope {
  error?: { code?: string; message?: string; details?: ApiErrorDetails };
}

/** The service answered, but not with what was asked for. */
export class ApiClientError extends Error {
  override readonly name = "ApiClientError";

  constructor(
    readonly status: number,
    readonly code: string,
    message: string,
    readonly details?: ApiErrorDetails,
  ) {
    super(message);
  }
}

/** The named fields that the service sent with its refusal. */
export function errorDetails(error: unknown): Record<string, unknown> | undefined {
  if (!(error instanceof ApiClientError) || Array.isArray(error.details)) return undefined;
  return error.details ?? undefined;
}

export function createApiClient(at: ApiClientOptions): Required<ApiClient> {
  const baseUrl = at.baseUrl.replace(/\/+$/, "");
  const send: ApiFetch = at.fetch ?? ((url, init) => fetch(url, init));

  function responseFor(
    path: string,
    { timeoutMs = DEFAULT_TIMEOUT_MS, ...init }: RequestInit & RequestOptions,
  ): Promise<Response> {
    const isForm = init.body instanceof FormData;
    return send(`${baseUrl}${path.startsWith("/") ? "" : "/"}${path}`, {
      ...init,
      headers:
        init.body == null || isForm
          ? init.headers
          : { "content-type": "application/json", ...(init.headers as Record<string, string>) },
      credentials: "include",
      signal: init.signal ?? AbortSignal.timeout(timeoutMs),
    });
  }

  async function request<T>(path: string, init: RequestInit & RequestOptions): Promise<T> {
    const response = await responseFor(path, init);
    const { ok, payload } = await parseBody(response);
    if (!ok) throw envelopeError(response.status, payload, response.url);
    return payload as T;
  }

  async function accepted(path: string, init: RequestInit & RequestOptions): Promise<Response> {
    const response = await responseFor(path, init);
    if (response.ok) return response;
    const { payload } = await parseBody(response);
    throw envelopeError(response.status, payload, response.url);
  }

  const post: ApiClient["post"] = (path, value, options) =>
    request(path, {
      method: "POST",
      body: value instanceof FormData ? value : JSON.stringify(value),
      ...options,
    });

  return {
    baseUrl,
    get: (path, options) => request(path, { method: "GET", ...options }),
    ask: post,
    post,
    put: (path, value, options) => request(path, { method: "PUT", body: JSON.stringify(value), ...options }),
    putBinary: (path, bytes, headers) =>
      request(path, {
        method: "PUT",
        body: bytes,
        headers: { "content-type": "application/octet-stream", ...headers },
      }),
    patch: (path, value) => request(path, { method: "PATCH", body: JSON.stringify(value) }),
    delete: (path, value, options) =>
      request(path, { method: "DELETE", body: JSON.stringify(value), ...options }),
    download: async (path) => (await accepted(path, { method: "GET" })).blob(),
    async getBlob(path, contentType) {
      const response = await accepted(path, { method: "GET" });
      if (mediaType(response) !== contentType)
        throw new ApiClientError(response.status, "internal_error", "Unexpected document content type");
      return response.blob();
    },
    askBlob: async (path, value, options) =>
      (await accepted(path, { method: "POST", body: JSON.stringify(value), ...options })).blob(),
    stream: (path, signal, value) =>
      accepted(path, { method: value === undefined ? "GET" : "POST", body: JSON.stringify(value), signal }),
  };
}

/** An empty body counts as an empty object. */
export async function parseBody(response: Response): Promise<{ ok: boolean; payload: unknown }> {
  const text = await response.text();
  if (text.trim() === "") return { ok: response.ok, payload: {} };
  try {
    return { ok: response.ok, payload: JSON.parse(text) };
  } catch {
    throw new ApiClientError(
      response.status,
      "internal_error",
      `Non-JSON response from ${response.url} (status ${response.status})`,
    );
  }
}

export function envelopeError(status: number, payload: unknown, url: string): ApiClientError {
  const { error } = (payload ?? {}) as ErrorEnvelope;
  return new ApiClientError(
    status,
    error?.code ?? "internal_error",
    error?.message ?? `Request failed with status ${status} (${url})`,
    error?.details,
  );
}

function mediaType(response: Response): string | undefined {
  return response.headers.get("content-type")?.split(";")[0]?.trim().toLowerCase();
}
