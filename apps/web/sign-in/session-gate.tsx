import type { ApiClient } from "@rurove/api-client/create-client";
import { Fragment, type ReactNode, useEffect, useLayoutEffect, useMemo, useState } from "react";
import { allowCloseWhileSignedOut } from "../navigation/leaving/allow-close-while-signed-out";
import { useRecordingAtStake } from "../navigation/leaving/recording-at-stake";
import { continueSession } from "../service/create-lasting-fetch";
import {
  AuthContext,
  type DesktopAuthContext,
  type DesktopSessionSummary,
  useDesktopAuth,
} from "../service/desktop-auth-provider";
import { SignInAgain } from "./sign-in-again";
import { SignInGate } from "./sign-in-gate";

export interface SignedIn {
  /** The same one for as long as the page is there */
  api: ApiClient;
  session: DesktopSessionSummary;
}

interface Props {
  children: (signedIn: SignedIn) => ReactNode;
}

/**
 * Nothing of one session survives into the next: a new epoch builds everything below anew. Only a recording does. Its
 * page stays when the session runs out in the middle of it, and goes on once the same member has signed in again.
 */
export function SessionGate({ children }: Props) {
  const auth = useDesktopAuth();
  const shown = useShownSession(auth);
  const isSignedOut = !shown;
  const { bridge } = auth;
  useEffect(() => (isSignedOut ? allowCloseWhileSignedOut(bridge) : undefined), [isSignedOut, bridge]);
  const kept = shown?.auth !== auth ? shown?.auth : null;
  const pageAuth = useMemo(() => (kept ? { ...kept, hasExpired: true } : auth), [kept, auth]);
  if (!shown) return <SignInGate />;
  return (
    <>
      <AuthContext value={pageAuth}>
        <Fragment key={shown.firstEpoch}>{children({ api: shown.api, session: shown.session })}</Fragment>
      </AuthContext>
      {kept && <SignInAgain />}
    </>
  );
}

interface ShownSession extends SignedIn {
  /** As the page goes on seeing it when the session has run out */
  auth: DesktopAuthContext;
  firstEpoch: string;
}

function useShownSession(auth: DesktopAuthContext): ShownSession | null {
  const [last, setLast] = useState<ShownSession | null>(null);
  const isRecording = useRecordingAtStake();
  const shown = sessionToShow(auth, last, isRecording);
  if (shown !== last) setLast(shown);

  const epoch = shown?.session.epoch;
  const firstEpoch = shown?.firstEpoch;
  // Before the page asks anything.
  useLayoutEffect(() => {
    if (epoch && firstEpoch) continueSession(firstEpoch, epoch);
  }, [epoch, firstEpoch]);
  return shown;
}

function sessionToShow(
  auth: DesktopAuthContext,
  last: ShownSession | null,
  isRecording: boolean,
): ShownSession | null {
  const { api, session } = auth;
  if (!api || !session) return isRecording ? last : null;
  if (last?.auth === auth) return last;
  const goesOn =
    last && (last.session.epoch === session.epoch || (isRecording && isSameMember(last, session)));
  return goesOn ? { ...last, auth, session } : { auth, api, session, firstEpoch: session.epoch };
}

const isSameMember = ({ session }: SignedIn, { userId, orgId }: DesktopSessionSummary) =>
  session.userId === userId && session.orgId === orgId;
