import { type DesktopAuthContext, useDesktopAuth } from "./desktop-auth-provider";
import { DesktopSignInForm } from "./desktop-sign-in-form";
import { OperatorOnlyScreen } from "./operator-only-screen";
import { OrganizationChooser } from "./organization-chooser";
import { SessionCheckScreen } from "./session-check-screen";
import { SignInFrame } from "./sign-in-frame";

/** What stands in the window while nobody is signed in. */
export function SignInGate() {
  const { state } = useDesktopAuth();
  return (
    <SignInFrame>
      <SignInScreen key={state.epoch} state={state} />
    </SignInFrame>
  );
}

function SignInScreen({ state }: Pick<DesktopAuthContext, "state">) {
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
