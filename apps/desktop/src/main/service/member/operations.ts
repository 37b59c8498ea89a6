import { SessionFailure } from "./session-failure";
import type { SessionState } from "./session-state";

/** The page document that asked for an operation; the operation ends with it. */
export interface SessionOwner {
  current(): boolean;
}

type StopReason = "superseded" | "operation_cancelled";

/** One login, choice of organisation or logout. */
export interface Operation {
  readonly signal: AbortSignal;
  isCurrent(): boolean;
  /** Throws why the operation has ended, if it has. To be called after every wait. */
  ensureCurrent(): void;
  stopReason(): StopReason | null;
  /** Ties an operation that was begun before anybody knew who was signed in to the epoch known now. */
  bind(): void;
  /** Its ticket is in place: a new epoch is from now on its own doing. */
  committed(): void;
  end(): void;
}

/** At most one operation is under way; a newer one supersedes it. */
export const createOperations = (state: SessionState) => {
  let latest = 0;
  let active: { owner: SessionOwner | null; stop: (reason: StopReason) => void } | null = null;

  const begin = (owner: SessionOwner | null): Operation => {
    latest += 1;
    active?.stop("superseded");

    const own = latest;
    const controller = new AbortController();
    const { signal } = controller;
    const stop = (reason: StopReason) => controller.abort(reason);
    const entry = { owner, stop };
    active = entry;

    let epoch: string | null = null;
    let done = false;
    const bind = () => {
      if (state.current().status !== "unknown") epoch ??= state.current().epoch;
    };
    bind();
    const isBound = () => done || epoch === null || epoch === state.current().epoch;
    const stopReason = () => (signal.aborted ? signal.reason : own === latest ? null : "superseded");

    return {
      signal,
      bind,
      stopReason,
      isCurrent: () => stopReason() === null && owner?.current() !== false && isBound(),
      ensureCurrent() {
        if (owner?.current() === false) stop("operation_cancelled");
        if (!isBound()) stop("superseded");
        const reason = stopReason();
        if (reason) throw new SessionFailure(reason);
      },
      committed() {
        done = true;
      },
      end() {
        if (active === entry) active = null;
      },
    };
  };

  return {
    begin,
    /** Ends an operation whose page has gone. */
    releaseStale(): void {
      if (active?.owner?.current() === false) active.stop("operation_cancelled");
    },
    cancel: () => active?.stop("operation_cancelled"),
    /** Another way of signing in has begun: what is under way here may no longer commit. */
    supersede(): void {
      latest += 1;
      active?.stop("superseded");
      active = null;
    },
  };
};
