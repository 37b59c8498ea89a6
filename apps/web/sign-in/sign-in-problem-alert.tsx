import type { ReactNode } from "react";
import { HelpSolveLink } from "../help-articles/help-solve-link";
import { Notice } from "../ui";
import type { SignInProblem } from "./describe-desktop-auth-error";
import { useSignInCopy } from "./sign-in-copy";

interface Props {
  problem: SignInProblem | null;
  /** What the member can do about it. */
  action?: ReactNode;
}

export function SignInProblemAlert({ problem, action }: Props) {
  const { auth } = useSignInCopy();
  if (!problem) return null;
  return (
    <Notice
      tone="danger"
      announce="alert"
      // Whoever isn't signed in can't search the help from here.
      actions={problem.explained && <HelpSolveLink messageKey={problem.explained} />}
    >
      <strong className="block font-semibold">{problem.title}</strong>
      {problem.body} {action}
      {problem.code !== null && ` ${auth("errorCode", { code: problem.code })}`}
    </Notice>
  );
}
