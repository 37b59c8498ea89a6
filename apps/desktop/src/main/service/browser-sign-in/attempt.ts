import type { ErrorCode } from "@rurove/desktop-contract/result";
import { AuthFailure } from "./auth-failure";

/** Local work that takes longer than this without a step forward has got stuck. */
const PATIENCE_MS = 15_000;

export type StopCode = Extract<ErrorCode, "request_stale" | "operation_cancelled" | "operation_timeout">;

/** One try to sign in or to connect an account in the browser. */
export interface Attempt {
  readonly signal: AbortSignal;
  stop(code: StopCode): void;
  isCurrent(): boolean;
  /** Throws why the attempt has ended, if it has. To be called after every wait. */
  ensureCurrent(): void;
  /** Why the attempt has ended. */
  staleCode(): ErrorCode;
  /** Waits for local work, until the attempt ends or the work has got stuck. */
  soon<T>(work: Promise<T>): Promise<T>;
  /** Ends the attempt unless `step` is called often enough. */
  watch(): { step(): void; end(): void };
}

export interface AttemptConditions {
  /** The page that asked is still there. */
  readonly ownerCurrent: () => boolean;
  /** A response has written the ticket since the attempt began. */
  readonly responseChanged: () => boolean;
}

export const createAttempt = ({ ownerCurrent, responseChanged }: AttemptConditions): Attempt => {
  const controller = new AbortController();
  const { signal } = controller;
  const stop = (code: StopCode) => controller.abort(code);

  const isCurrent = () => !signal.aborted && ownerCurrent() && !responseChanged();
  const staleCode = (): ErrorCode => {
    if (signal.aborted) return signal.reason;
    return ownerCurrent() && responseChanged() ? "subject_changed" : "operation_cancelled";
  };
  const watch = () => {
    let timer: NodeJS.Timeout | undefined;
    const end = () => clearTimeout(timer);
    const step = () => {
      end();
      timer = setTimeout(stop, PATIENCE_MS, "operation_timeout");
    };
    step();
    return { step, end };
  };

  return {
    signal,
    stop,
    isCurrent,
    staleCode,
    watch,
    ensureCurrent() {
      if (!isCurrent()) throw new AuthFailure(staleCode());
    },
    soon(work) {
      const { end } = watch();
      return new Promise((resolve, reject) => {
        const stopped = () => reject(new AuthFailure(staleCode()));
        signal.addEventListener("abort", stopped, { once: true });
        if (signal.aborted) stopped();
        work.then(resolve, reject).finally(() => {
          end();
          signal.removeEventListener("abort", stopped);
        });
      });
    },
  };
};
