import type { LocalSessionState } from "@rurove/desktop-contract/local-api";
import { WarningIcon } from "../icons";
import { useDesktopAuth } from "../service/desktop-auth-provider";
import { Badge, Button } from "../ui";
import { OrganizationButton } from "./organization-button";
import { ScreenTitle } from "./screen-title";
import { type SignInCopy, useSignInCopy } from "./sign-in-copy";
import { SignInProblemAlert } from "./sign-in-problem-alert";
import { useAuthAction } from "./use-auth-action";

type BlockedState = Extract<LocalSessionState, { status: "membership-blocked" }>;
type ChoiceState = BlockedState | Extract<LocalSessionState, { status: "select-org" }>;

/** For a member who belongs nowhere yet, or no longer where they were. */
export function OrganizationChooser({ state }: { state: ChoiceState }) {
  const { selectOrg, logout } = useDesktopAuth();
  const copy = useSignInCopy();
  const { isPending, problem, run } = useAuthAction();
  const { auth, gate, desktop } = copy;
  const blocked = state.status === "membership-blocked" ? state : null;
  const suspended = state.suspended.filter(({ orgId }) => orgId !== blocked?.orgId);
  const hasChoice = state.organizations.length > 0;

  return (
    <div className="grid gap-4">
      {blocked ? (
        <div>
          <WarningIcon size={24} className="mb-2 text-warn-500" />
          <ScreenTitle lead={blockedBody(copy, blocked)}>
            {gate(blocked.reason === "suspended" ? "suspendedTitle" : "removedTitle")}
          </ScreenTitle>
        </div>
      ) : (
        <ScreenTitle>{auth("chooseOrg")}</ScreenTitle>
      )}
      {state.email && <p className="text-ink-600 text-xs">{desktop("signedInAs", { email: state.email })}</p>}
      <SignInProblemAlert problem={problem} />
      {blocked && hasChoice && <p className="font-semibold">{gate("switch")}</p>}
      {hasChoice && (
        <div className="grid gap-2">
          {state.organizations.map(({ orgId, name }) => (
            <OrganizationButton
              key={orgId}
              name={name}
              disabled={isPending}
              onClick={() => run("org", () => selectOrg(orgId))}
            />
          ))}
        </div>
      )}
      {!blocked && !hasChoice && <p className="text-ink-600">{auth("noActiveOrg")}</p>}
      {suspended.map(({ orgId, name }) => (
        <div key={orgId} className="rounded-control border border-ink-200 px-4 py-3">
          <p className="flex items-center gap-2">
            <span className="min-w-0 flex-1">{name}</span>
            <Badge tone="warn">{auth("suspendedOrg")}</Badge>
          </p>
          <p className="phrase mt-1 text-ink-600 text-xs">{auth("suspendedOrgHint")}</p>
        </div>
      ))}
      <Button
        type="button"
        variant="ghost"
        size="lg"
        disabled={isPending}
        onClick={() => run("logout", logout)}
      >
        {blocked ? gate("logout") : auth("otherAccount")}
      </Button>
    </div>
  );
}

function blockedBody({ gate }: SignInCopy, { reason, organizations }: BlockedState): string {
  if (reason === "suspended") return gate("suspendedBody");
  return gate(organizations.length > 0 ? "removedBody" : "removedBodyAlone");
}
