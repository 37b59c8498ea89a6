import { useDesktopAuth } from "../service/desktop-auth-provider";
import { OrganizationButton } from "./organization-button";
import { ScreenTitle } from "./screen-title";
import { useSignInCopy } from "./sign-in-copy";
import { SignInFrame } from "./sign-in-frame";
import { SignInProblemAlert } from "./sign-in-problem-alert";
import { useAuthAction } from "./use-auth-action";

interface Props {
  /** Where to go on, whichever organisation is chosen. */
  next: string;
  onLeave: (path: string) => void;
}

export function OrganizationSwitchScreen({ next, onLeave }: Props) {
  const { state, selectOrg } = useDesktopAuth();
  const { auth, desktop } = useSignInCopy();
  const { isPending, problem, run } = useAuthAction();
  if (state.status !== "signed-in") return null;

  const choose = (orgId: string) =>
    run("org", async () => {
      const result = await selectOrg(orgId);
      // Not after `run`: the new session has already put another screen in the place of this one.
      if (result.ok) onLeave(next);
      return result;
    });

  return (
    <SignInFrame>
      <div className="grid gap-4">
        <ScreenTitle>{auth("chooseOrg")}</ScreenTitle>
        <p className="text-ink-600 text-xs">{desktop("signedInAs", { email: state.email })}</p>
        <SignInProblemAlert problem={problem} />
        <div className="grid gap-2">
          {state.organizations.map(({ orgId, name }) => {
            const isCurrent = orgId === state.orgId;
            return (
              <OrganizationButton
                key={orgId}
                name={name}
                badge={isCurrent ? auth("currentOrg") : undefined}
                disabled={isPending}
                onClick={() => (isCurrent ? onLeave(next) : choose(orgId))}
              />
            );
          })}
        </div>
      </div>
    </SignInFrame>
  );
}
