import type { ApiFetch } from "@rurove/api-client/create-client";
import type { DesktopConnectorInput, DesktopConnectorReceipt } from "@rurove/desktop-contract/connectors";
import { LOCALES, type Locale } from "@rurove/desktop-contract/paths";
import { type DesktopResult, desktopError } from "@rurove/desktop-contract/result";
import type { SignInProvider } from "@rurove/desktop-contract/sign-in";
import { within } from "../../waiting";
import type { FencedWrites } from "../partition/fenced-writes";
import type { PersistentChannel } from "../partition/partition-channel";
import { boundFetch } from "../partition/partition-fetch";
import { replaceTicket } from "../partition/replace-ticket";
import type { Staging } from "../partition/staging-partition";
import { isValidTicket, sameTicket, type Ticket } from "../partition/ticket-jar";
import { type Attempt, createAttempt, type StopCode } from "./attempt";
import { AuthFailure, errorCode } from "./auth-failure";
import { cancelBrowserFlow, type Flow, runBrowserFlow } from "./browser-flow";
import { proveSubject, sameSubject } from "./subject-proof";

/** Longest wait for what an ended attempt still has to put in order. */
const SETTLE_WAIT_MS = 15_000;

export interface DesktopAuthOptions {
  readonly apiOrigin: string;
  readonly appOrigin: string;
  readonly persistent: PersistentChannel;
  readonly writes: FencedWrites;
  readonly openStaging: () => Staging;
  readonly openBrowser: (url: string) => Promise<unknown>;
}

/** The service forgets a flow that nobody waits for; it is told so once, or never when the flow has connected. */
interface RunningAttempt extends Attempt {
  cancelFlow: () => Promise<unknown>;
  readonly staging: Staging | null;
}

const nothing = async () => {};

const localeOf = (path: string): Locale | undefined =>
  LOCALES.find((locale) => path.split(/[/?]/)[1] === locale);

/**
 * Signs in, and connects outside accounts, through the system browser. One attempt at a time, of either kind; a
 * newer one supersedes it.
 */
export const createDesktopAuth = (options: DesktopAuthOptions) => {
  const { apiOrigin, persistent, writes, openStaging } = options;
  const { jar, responseWrites } = persistent;
  let active: RunningAttempt | null = null;
  let disposed = false;

  const cancelOnServer = async (attempt: RunningAttempt): Promise<void> => {
    const cancel = attempt.cancelFlow;
    attempt.cancelFlow = nothing;
    await cancel().catch(() => {});
  };

  /** Aborts at once; resolves when the service knows and no commit is left to undo. */
  const endActive = async (code: StopCode): Promise<void> => {
    const attempt = active;
    active = null;
    attempt?.stop(code);
    if (attempt) {
      const cancelled = cancelOnServer(attempt);
      attempt.staging?.revoke();
      await cancelled;
    }
    await within(writes.free(), SETTLE_WAIT_MS);
  };

  const begin = (ownerCurrent: () => boolean, staging: Staging | null): RunningAttempt => {
    void endActive("request_stale");
    const before = responseWrites();
    active = {
      ...createAttempt({ ownerCurrent, responseChanged: () => responseWrites() !== before }),
      staging,
      cancelFlow: nothing,
    };
    return active;
  };

  const run = async <Value>(
    attempt: RunningAttempt,
    work: () => Promise<Value>,
  ): Promise<DesktopResult<Value>> => {
    try {
      return { ok: true, value: await work() };
    } catch (error) {
      const code = attempt.isCurrent() ? errorCode(error) : attempt.staleCode();
      await cancelOnServer(attempt);
      return desktopError(code);
    } finally {
      if (active === attempt) active = null;
      if (attempt.staging) await within(attempt.staging.cleanup(), SETTLE_WAIT_MS);
    }
  };

  /** The ticket that the attempt starts from; an earlier commit may still be rolling back. */
  const baseline = async (attempt: Attempt): Promise<Ticket | null> => {
    await attempt.soon(writes.free());
    const ticket = await attempt.soon(jar.get());
    attempt.ensureCurrent();
    return ticket;
  };

  const signIn = async (
    attempt: RunningAttempt,
    staging: Staging,
    provider: SignInProvider,
    locale: Locale,
  ) => {
    const expected = await baseline(attempt);
    const { connectUrl } = await runBrowserFlow({
      ...options,
      attempt,
      fetch: staging.channel.fetch,
      locale,
      purpose: { kind: "sign-in" },
      fragment: `#provider=${provider}`,
      started(flow: Flow) {
        attempt.cancelFlow = async () =>
          staging.job(({ fetch }) => cancelBrowserFlow(fetch, apiOrigin, flow));
      },
    });
    attempt.cancelFlow = nothing;

    const next = await attempt.soon(staging.channel.jar.get());
    attempt.ensureCurrent();
    if (!isValidTicket(next, apiOrigin)) throw new AuthFailure("internal_error");
    const prove = (fetch: ApiFetch, check: () => void) =>
      proveSubject({ ...options, fetch: boundFetch(fetch, attempt.signal), locale, connectUrl, check });
    const subject = await prove(staging.channel.fetch, attempt.ensureCurrent);

    const written = await writes.run(attempt.isCurrent, async () => {
      const watch = attempt.watch();
      const check = () => {
        watch.step();
        attempt.ensureCurrent();
      };
      const proveAgain = async () => {
        const now = await prove(persistent.fetch, check);
        if (!sameSubject(now, subject)) throw new AuthFailure("subject_changed");
      };
      await replaceTicket(jar, { expected, next, check, prove: proveAgain }).finally(watch.end);
    });
    if (!written) throw new AuthFailure(attempt.staleCode());
    return null;
  };

  const connect = async (
    attempt: RunningAttempt,
    { provider, address, label }: DesktopConnectorInput,
    locale: Locale,
  ): Promise<DesktopConnectorReceipt> => {
    const before = await baseline(attempt);
    if (!isValidTicket(before, apiOrigin)) throw new AuthFailure("auth_required");
    await runBrowserFlow({
      ...options,
      attempt,
      fetch: persistent.fetch,
      locale,
      purpose: { kind: "connector", provider, address, label },
      started(flow: Flow) {
        attempt.cancelFlow = () => cancelBrowserFlow(persistent.fetch, apiOrigin, flow);
      },
    });
    attempt.cancelFlow = nothing;
    if (!sameTicket(await attempt.soon(jar.get()), before)) throw new AuthFailure("subject_changed");
    return { provider, state: "connected" };
  };

  return {
    async beginSignIn(
      provider: SignInProvider,
      returnPath: string,
      ownerCurrent: () => boolean,
    ): Promise<DesktopResult<null>> {
      if (disposed) return desktopError("operation_cancelled");
      const locale = localeOf(returnPath);
      if (!locale || returnPath !== `/${locale}/meetings`) return desktopError("invalid_argument");
      const staging = openStaging();
      const attempt = begin(ownerCurrent, staging);
      return run(attempt, () => signIn(attempt, staging, provider, locale));
    },

    async beginConnector(
      input: DesktopConnectorInput,
      ownerCurrent: () => boolean,
    ): Promise<DesktopResult<DesktopConnectorReceipt>> {
      if (disposed) return desktopError("operation_cancelled");
      const locale = localeOf(input.returnPath);
      if (!locale) return desktopError("invalid_argument");
      const attempt = begin(ownerCurrent, null);
      return run(attempt, () => connect(attempt, input, locale));
    },

    /** Ends the attempt under way, whatever its kind. */
    cancel: () => endActive("operation_cancelled"),
    dispose(): Promise<void> {
      disposed = true;
      return endActive("operation_cancelled");
    },
  };
};

export type DesktopAuth = ReturnType<typeof createDesktopAuth>;
