import type { LocalAuthResult } from "@rurove/desktop-contract/local-api";
import { useState } from "react";
import {
  type AuthOperation,
  describeDesktopAuthError,
  type ToldProblem,
} from "./describe-desktop-auth-error";
import { useSignInCopy } from "./sign-in-copy";
import { useLatestAttempt } from "./use-latest-attempt";

/** Runs the operations of one screen and keeps what the latest has come to. */
export function useAuthAction() {
  const copy = useSignInCopy();
  const beginAttempt = useLatestAttempt();
  const [isPending, setPending] = useState(false);
  const [problem, setProblem] = useState<ToldProblem | null>(null);

  async function run(operation: AuthOperation, action: () => Promise<LocalAuthResult>): Promise<void> {
    const isLatest = beginAttempt();
    setProblem(null);
    setPending(true);
    const result = await action();
    if (!isLatest()) return;
    setPending(false);
    if (!result.ok) setProblem({ in: (words) => describeDesktopAuthError(words, result, operation) });
  }

  return { isPending, problem: problem?.in(copy) ?? null, setProblem, run };
}
