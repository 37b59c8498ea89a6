import type {
  AnnouncedRequest,
  FilePiece,
  LocalApiResponse,
  LocalApiResult,
} from "@rurove/desktop-contract/local-api";
import type { PageDocument } from "../../bridge/page-document";
import type { LocalSession } from "../member/session";
import { expectFiles } from "./expect-files";
import type { LocalApiFeature } from "./feature";
import { type LocalTransport, LocalTransportError } from "./transport";
import { type ValidatedLocalRequest, validateLocalRequest } from "./validate-request";

const MAX_INFLIGHT_PER_OWNER = 32;

export interface LocalProxyOptions {
  readonly session: Pick<LocalSession, "settle" | "marker" | "refresh">;
  readonly transport: LocalTransport;
  readonly features: readonly LocalApiFeature[];
}

interface InFlight {
  readonly owner: PageDocument;
  readonly controller: AbortController;
  readonly expected: ReturnType<typeof expectFiles>;
}

/**
 * Carries the pages' requests to the service. A page and a member belong together for as long as a request takes:
 * when either has changed by the time of the answer, nobody gets it.
 */
export const createLocalProxy = ({ session, transport, features }: LocalProxyOptions) => {
  const inFlight = new Map<string, InFlight>();

  const ensureOwner = (owner: PageDocument, signal: AbortSignal) => {
    if (signal.aborted) throw new LocalTransportError("operation_cancelled");
    if (!owner.current()) throw new LocalTransportError("untrusted_sender");
  };

  const exchange = async (
    request: ValidatedLocalRequest,
    { owner, controller: { signal }, expected }: InFlight,
  ): Promise<LocalApiResponse> => {
    // Whoever is signed in is asked afterwards: it may be somebody else by then.
    const files = await expected.arrived;
    const { epoch, status } = await session.settle();
    if (epoch !== request.epoch) throw new LocalTransportError("session_stale");
    if (status !== "signed-in") throw new LocalTransportError("auth_required");
    ensureOwner(owner, signal);

    const parts = features.flatMap((feature) => feature.begin?.(request, owner) ?? []);
    const marker = session.marker();
    const response = await transport.send({ ...request, files }, signal, () => {
      for (const part of parts) part.redirected?.();
    });
    // The answer may have come with somebody else's ticket.
    const settled = await session.settle(marker);
    ensureOwner(owner, signal);
    if (settled.epoch !== request.epoch) throw new LocalTransportError("session_stale");
    if (response.status === 401) void session.refresh();
    return parts.reduce((answer, part) => part.complete(answer), response);
  };

  return {
    async request(wire: AnnouncedRequest, owner: PageDocument): Promise<LocalApiResult> {
      const request = validateLocalRequest(wire);
      if (!request || inFlight.has(request.id)) return { ok: false, code: "invalid_argument" };
      const own = [...inFlight.values()].filter((entry) => entry.owner.key === owner.key);
      if (own.length >= MAX_INFLIGHT_PER_OWNER) return { ok: false, code: "operation_busy" };

      const controller = new AbortController();
      const entry = { owner, controller, expected: expectFiles(request.body, controller.signal) };
      inFlight.set(request.id, entry);
      try {
        return { ok: true, value: await exchange(request, entry) };
      } catch (error) {
        return { ok: false, code: error instanceof LocalTransportError ? error.code : "internal_error" };
      } finally {
        inFlight.delete(request.id);
      }
    },

    acceptFile(owner: PageDocument, piece: FilePiece): LocalApiResult<null> {
      const entry = inFlight.get(piece.id);
      return entry?.owner.key === owner.key && entry.expected.accept(piece)
        ? { ok: true, value: null }
        : { ok: false, code: "invalid_argument" };
    },

    /** Only the document that made a request can cancel it. */
    cancel(owner: PageDocument, id: string): void {
      const entry = inFlight.get(id);
      if (entry?.owner.key === owner.key) entry.controller.abort();
    },
    releaseStale(): void {
      for (const { owner, controller } of inFlight.values()) if (!owner.current()) controller.abort();
    },
    dispose(): void {
      for (const { controller } of inFlight.values()) controller.abort();
    },
  };
};
