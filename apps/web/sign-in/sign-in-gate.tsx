import { useEffect, useState } from "react";
import { type DesktopAuthContext, useDesktopAuth } from "../service/desktop-auth-provider";
import { DesktopSignInForm } from "./desktop-sign-in-form";
import { OperatorOnlyScreen } from "./operator-only-screen";
import { OrganizationChooser } from "./organization-chooser";
import { SessionCheckScreen } from "./session-check-screen";
import { SignInFrame } from "./sign-in-frame";

/** Most checks are over before anybody could read about them; until then the launch picture stays. */
const CHECK_SHOWN_AFTER_MS = 400;

function useIsLate(): boolean {
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(setLate, CHECK_SHOWN_AFTER_MS, true);
    return () => clearTimeout(timer);
  }, []);
  return isLate;
}

/** What stands in the window while nobody is signed in. */
export function SignInGate() {
  const { state } = useDesktopAuth();
  const isLate = useIsLate();
  if (!isLate && state.status === "unknown" && state.problem === null) return null;
  return (
    <SignInFrame>
      <SignInScreen key={state.epoch} state={state} />
    </SignInFrame>
  );
}

export function SignInScreen({ state }: Pick<DesktopAuthContext, "state">) {
  switch (state.status) {
    case "unknown":
      return <SessionCheckScreen problem={state.problem} />;
    case "select-org":
    case "membership-blocked":
      return <OrganizationChooser state={state} />;
    case "operator-only":
      return <OperatorOnlyScreen />;
    default:
      return <DesktopSignInForm />;
  }
}
