import { randomBytes } from "node:crypto";
import type { LocalApiResponse, LocalSessionState } from "@rurove/desktop-contract/local-api";
import { ownData, type PlainRecord } from "@rurove/desktop-contract/record";
import type { PageDocument } from "../../bridge/page-document";
import { isWithoutBody } from "../../responses";
import type { LocalApiFeature, RequestPart } from "../requests/feature";
import { LocalTransportError } from "../requests/transport";
import type { ValidatedLocalRequest } from "../requests/validate-request";
import { isStorageUrl } from "./storage-url";

export const LOCAL_MEDIA_SCHEME = "rurove-media";
const MAX_MEDIA_TOKENS = 128;
const MAX_GRANT_TTL_MS = 60_000;

const PLAYBACK_GRANT = /^\/api\/v1\/audio-recordings\/[^/?]+\/playback-grant(?:\?|$)/;
/** The platform writes the address of a standard scheme with a slash at its end. */
const TOKEN_URL = new RegExp(`^${LOCAL_MEDIA_SCHEME}://([0-9a-f]{64})/?$`);

const TO_STORAGE = ["range", "if-range"];
const TO_PAGE = ["content-type", "content-length", "content-range", "accept-ranges"];

interface MediaToken {
  /** Where the recording lies; the page never learns it. */
  readonly target: string;
  readonly expires: number;
  readonly epoch: string;
  readonly owner: PageDocument;
  /** Cuts what is being fetched for it. */
  readonly controller: AbortController;
  readonly timer: NodeJS.Timeout;
}

const picked = (headers: Headers, names: readonly string[]): Record<string, string> =>
  Object.fromEntries(
    names.flatMap((name) => {
      const value = headers.get(name);
      return value === null ? [] : [[name, value]];
    }),
  );

const parseGrant = ({ body }: LocalApiResponse): PlainRecord => {
  try {
    const grant = ownData(JSON.parse(new TextDecoder().decode(body ?? undefined)));
    if (grant) return grant;
  } catch {
    // As bad as no grant at all.
  }
  throw new LocalTransportError("internal_error");
};

/** When the token dies: with the service's grant, and after a minute in any case. */
const expiryOf = ({ expires_at, ttl }: PlainRecord, now: number): number => {
  const expiries = [
    ...(expires_at === undefined ? [] : [typeof expires_at === "string" ? Date.parse(expires_at) : NaN]),
    ...(ttl === undefined ? [] : [typeof ttl === "number" && ttl > 0 ? now + ttl * 1000 : NaN]),
  ];
  const expires = Math.min(now + MAX_GRANT_TTL_MS, ...expiries);
  // A grant without an end is none, and NaN is never later than now.
  if (expiries.length === 0 || !(expires > now)) throw new LocalTransportError("unsafe_target");
  return expires;
};

export interface LocalMediaOptions {
  readonly current: () => Pick<LocalSessionState, "epoch" | "status">;
  readonly fetch: (url: string, init: RequestInit) => Promise<Response>;
}

/**
 * Recorded audio for the page. Instead of the storage's address the page gets a token, good for the very document
 * that asked, for the member who is signed in, and for a minute.
 */
export const createLocalMedia = ({ current, fetch }: LocalMediaOptions) => {
  const tokens = new Map<string, MediaToken>();
  let revision = 0;

  const revoke = (key: string) => {
    const token = tokens.get(key);
    clearTimeout(token?.timer);
    tokens.delete(key);
    token?.controller.abort();
  };
  const isLive = ({ expires, epoch, owner }: MediaToken): boolean => {
    const state = current();
    return expires > Date.now() && owner.current() && state.status === "signed-in" && state.epoch === epoch;
  };
  const releaseStale = () => {
    for (const [key, token] of tokens) if (!isLive(token)) revoke(key);
  };
  const revokeAll = () => {
    revision += 1;
    for (const key of tokens.keys()) revoke(key);
  };
  const find = (url: string): MediaToken | null => {
    const key = TOKEN_URL.exec(url)?.[1] ?? "";
    const token = tokens.get(key);
    if (!token) return null;
    if (isLive(token)) return token;
    revoke(key);
    return null;
  };

  const issue = (target: string, expires: number, epoch: string, owner: PageDocument): string => {
    releaseStale();
    if (tokens.size >= MAX_MEDIA_TOKENS) throw new LocalTransportError("operation_busy");
    const key = randomBytes(32).toString("hex");
    const timer = setTimeout(revoke, expires - Date.now(), key).unref();
    tokens.set(key, { target, expires, epoch, owner, controller: new AbortController(), timer });
    return `${LOCAL_MEDIA_SCHEME}://${key}`;
  };

  return {
    begin({ method, path, epoch }: ValidatedLocalRequest, owner: PageDocument): RequestPart | null {
      if (method !== "POST" || !PLAYBACK_GRANT.test(path)) return null;
      const before = revision;
      let redirected = false;
      return {
        redirected() {
          redirected = true;
        },
        complete(response) {
          if (redirected) throw new LocalTransportError("unsafe_target");
          if (response.status !== 200) return response;
          // Somebody may have signed in or out while the grant was on its way.
          if (revision !== before) throw new LocalTransportError("session_stale");
          const grant = parseGrant(response);
          if (!isStorageUrl(grant.url)) throw new LocalTransportError("unsafe_target");
          const url = issue(grant.url, expiryOf(grant, Date.now()), epoch, owner);
          return { ...response, body: new TextEncoder().encode(JSON.stringify({ ...grant, url })) };
        },
      };
    },
    releaseStale,
    revoke: revokeAll,
    dispose: revokeAll,

    /** Whether this document may load this address. */
    allows: (url: string, owner: PageDocument | null): boolean =>
      owner?.current() === true && find(url)?.owner.key === owner.key,

    /** Answers the page's media element. The recording streams through and is never held here. */
    async handle(request: Request): Promise<Response> {
      const token = find(request.url);
      if (!token || !["GET", "HEAD"].includes(request.method)) return new Response(null, { status: 404 });
      const cut = AbortSignal.any([token.controller.signal, request.signal]);
      try {
        const response = await fetch(token.target, {
          method: request.method,
          headers: picked(request.headers, TO_STORAGE),
          credentials: "omit",
          redirect: "error",
          cache: "no-store",
          signal: cut,
        });
        const { status, headers, body } = response;
        const isOver = cut.aborted || find(request.url) !== token;
        const hasBody = request.method === "GET" && !isWithoutBody(status);
        const isRedirect = status >= 300 && status < 400;
        if (isOver || isRedirect || !hasBody) await body?.cancel();
        if (isOver) return new Response(null, { status: 404 });
        if (isRedirect) return new Response(null, { status: 502 });
        return new Response(hasBody ? body : null, {
          status,
          headers: { ...picked(headers, TO_PAGE), "cache-control": "no-store" },
        });
      } catch {
        return new Response(null, { status: token.controller.signal.aborted ? 404 : 502 });
      }
    },
  } satisfies LocalApiFeature & Record<string, unknown>;
};

export type LocalMedia = ReturnType<typeof createLocalMedia>;
