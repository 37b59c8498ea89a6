import { type ApiClient, createApiClient } from "@rurove/api-client/create-client";
import { login, logout, selectOrg } from "@rurove/api-client/resources/auth";
import type { LocalAuthResult, LocalSessionState } from "@rurove/desktop-contract/local-api";
import { within } from "../../waiting";
import type { FencedWrites } from "../partition/fenced-writes";
import type { PersistentChannel } from "../partition/partition-channel";
import { boundFetch } from "../partition/partition-fetch";
import { replaceTicket } from "../partition/replace-ticket";
import type { Staging } from "../partition/staging-partition";
import { isValidTicket, sameTicket, type Ticket } from "../partition/ticket-jar";
import { createOperations, type Operation, type SessionOwner } from "./operations";
import { authFailure, SessionFailure } from "./session-failure";
import { createSessionState } from "./session-state";
import { createVerification } from "./verification";

const AUTH_REQUEST_TIMEOUT_MS = 20_000;
const STAGING_CLEANUP_WAIT_MS = 15_000;

export interface LocalSessionOptions {
  readonly apiBase: string;
  readonly persistent: PersistentChannel;
  readonly writes: FencedWrites;
  readonly openStaging: () => Staging;
  readonly cancelBrowserSignIn: () => Promise<void>;
  readonly isRecording: () => boolean;
}

/**
 * The shell's single authority on who is signed in. Signing in and out only change the ticket; what is published
 * then comes from asking the service.
 */
export const createLocalSession = ({
  apiBase,
  persistent,
  writes,
  openStaging,
  cancelBrowserSignIn,
  isRecording,
}: LocalSessionOptions) => {
  const { jar, responseWrites } = persistent;
  const state = createSessionState(apiBase);
  const verification = createVerification({ apiBase, persistent, writes, state, isRecording });
  const operations = createOperations(state);
  let disposed = false;

  /** The ticket that the operation is about to replace, as it lies in the jar. */
  const currentTicket = async (operation: Operation): Promise<Ticket | null> => {
    await writes.free();
    const ticket = await jar.get();
    operation.bind();
    operation.ensureCurrent();
    return ticket;
  };

  /** Makes one request on a partition of its own and answers the ticket that it leaves there. */
  const exchange = async (
    operation: Operation,
    ticket: Ticket | null,
    request: (client: ApiClient) => Promise<void>,
  ): Promise<Ticket | null> => {
    const staging = openStaging();
    const { fetch, jar } = staging.channel;
    try {
      if (ticket) await jar.set(ticket);
      operation.ensureCurrent();
      await request(
        createApiClient({
          baseUrl: apiBase,
          fetch: boundFetch(fetch, operation.signal, AUTH_REQUEST_TIMEOUT_MS),
        }),
      );
      operation.ensureCurrent();
      const left = await jar.get();
      operation.ensureCurrent();
      return left;
    } finally {
      await within(staging.cleanup(), STAGING_CLEANUP_WAIT_MS);
    }
  };

  const commit = async (operation: Operation, next: Ticket | null, expected: Ticket | null) => {
    operation.ensureCurrent();
    const seenWrites = responseWrites();
    const { ensureCurrent } = operation;
    await writes.run(operation.isCurrent, async () => {
      await replaceTicket(jar, { expected, next, check: ensureCurrent, abandoned: () => disposed });
      verification.accept(next, seenWrites);
      operation.committed();
    });
    operation.ensureCurrent();
  };

  const run = async (
    owner: SessionOwner,
    work: (operation: Operation) => Promise<void>,
    isLogin = false,
  ): Promise<LocalAuthResult> => {
    const operation = operations.begin(owner);
    try {
      await cancelBrowserSignIn().catch(() => {});
      operation.ensureCurrent();
      await work(operation);
      await verification.request();
      operation.ensureCurrent();
      return { ok: true, state: state.current() };
    } catch (error) {
      const stopped = operation.stopReason();
      const failure = authFailure(error, stopped, isLogin);
      if (failure.code === "auth_required" && !stopped) await verification.request();
      return failure;
    } finally {
      operation.end();
    }
  };

  return {
    current: state.current,
    subscribe: state.subscribe,
    marker: verification.marker,

    /** The state once nothing is under way that could change it; `since` is an earlier `marker()`. */
    async settle(since?: string): Promise<LocalSessionState> {
      if (since !== undefined && since !== verification.marker()) void verification.request();
      await writes.free();
      await verification.idle();
      return state.current();
    },
    /** Asks the service again. */
    async refresh(): Promise<LocalSessionState> {
      await verification.request();
      return state.current();
    },

    login(email: string, password: string, owner: SessionOwner): Promise<LocalAuthResult> {
      const work = async (operation: Operation) => {
        const before = await currentTicket(operation);
        const ticket = await exchange(operation, null, (client) => login(client, { email, password }));
        if (!isValidTicket(ticket, apiBase)) throw new SessionFailure("internal_error");
        await commit(operation, ticket, before);
      };
      return run(owner, work, true);
    },

    selectOrg: (orgId: string, owner: SessionOwner): Promise<LocalAuthResult> =>
      run(owner, async (operation) => {
        const before = await currentTicket(operation);
        if (!isValidTicket(before, apiBase)) throw new SessionFailure("auth_required");
        const ticket = await exchange(operation, before, (client) => selectOrg(client, { org_id: orgId }));
        if (!isValidTicket(ticket, apiBase) || sameTicket(ticket, before)) {
          throw new SessionFailure("internal_error");
        }
        await commit(operation, ticket, before);
      }),

    /** Signs out here whatever the service says: it may be out of reach. */
    logout: (owner: SessionOwner): Promise<LocalAuthResult> =>
      run(owner, async (operation) => {
        const before = await currentTicket(operation);
        if (isValidTicket(before, apiBase)) {
          await exchange(operation, before, (client) => logout(client).catch(() => {}));
        }
        await commit(operation, null, before);
      }),

    releaseStale: operations.releaseStale,
    cancelOwner: operations.cancel,
    supersede: operations.supersede,
    dispose(): void {
      if (disposed) return;
      disposed = true;
      operations.cancel();
      verification.dispose();
      state.dispose();
    },
  };
};

export type LocalSession = ReturnType<typeof createLocalSession>;
