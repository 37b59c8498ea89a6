import type { ApiClient } from "@rurove/api-client/create-client";
import { Fragment, type ReactNode, useEffect } from "react";
import { allowCloseWhileSignedOut } from "../navigation/allow-close-while-signed-out";
import { type DesktopSessionSummary, useDesktopAuth } from "../service/desktop-auth-provider";
import { SignInGate } from "./sign-in-gate";

interface Props {
  children: (signedIn: { api: ApiClient; session: DesktopSessionSummary }) => ReactNode;
}

/** Nothing of one session survives into the next: a new epoch builds everything below anew. */
export function SessionGate({ children }: Props) {
  const { api, session, bridge } = useDesktopAuth();
  const isSignedOut = !api || !session;
  useEffect(() => (isSignedOut ? allowCloseWhileSignedOut(bridge) : undefined), [isSignedOut, bridge]);
  if (isSignedOut) return <SignInGate />;
  return <Fragment key={session.epoch}>{children({ api, session })}</Fragment>;
}
