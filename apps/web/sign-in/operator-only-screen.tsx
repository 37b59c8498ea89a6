import { requestExternal } from "../desktop/open-in-browser";
import { ExternalLinkIcon } from "../icons";
import { useDesktopAuth } from "../service/desktop-auth-provider";
import { Button } from "../ui";
import { ScreenTitle } from "./screen-title";
import { useSignInCopy } from "./sign-in-copy";
import { SignInProblemAlert } from "./sign-in-problem-alert";
import { useAuthAction } from "./use-auth-action";

/** Operators of the service work in the browser; the application has no page for them. */
export function OperatorOnlyScreen() {
  const { locale, logout } = useDesktopAuth();
  const { desktop, gate } = useSignInCopy();
  const { isPending, problem, setProblem, run } = useAuthAction();

  async function openConsole() {
    setProblem(null);
    const result = await requestExternal({ purpose: "admin", path: `/${locale}/redado-admin` });
    if (result?.ok) return;
    setProblem({
      in: (words) => ({
        title: words.desktop("operatorTitle"),
        body: words.desktop("openAdminFailed"),
        code: result?.error.code ?? null,
      }),
    });
  }

  return (
    <div className="grid gap-4">
      <ScreenTitle lead={desktop("operatorBody")}>{desktop("operatorTitle")}</ScreenTitle>
      <SignInProblemAlert problem={problem} />
      <Button type="button" variant="primary" size="lg" className="min-h-control" onClick={openConsole}>
        {desktop("openAdmin")}
        <ExternalLinkIcon />
      </Button>
      <Button
        type="button"
        variant="ghost"
        size="lg"
        disabled={isPending}
        onClick={() => run("logout", logout)}
      >
        {gate("logout")}
      </Button>
    </div>
  );
}
