import type { LocalAuthFailure } from "@rurove/desktop-contract/local-api";
import type { SignInProvider } from "@rurove/desktop-contract/sign-in";
import { type FormEvent, useEffect, useRef, useState } from "react";
import { browserOriginOf } from "../desktop/environment";
import { useDesktopAuth } from "../service/desktop-auth-provider";
import { Button, FormField, Notice, TextInput } from "../ui";
import { type BrowserSignInOutcome, beginBrowserSignIn } from "./begin-browser-sign-in";
import { BrowserSignInButtons } from "./browser-sign-in-buttons";
import { describeDesktopAuthError, type ToldProblem } from "./describe-desktop-auth-error";
import { ExternalLink } from "./external-link";
import { ScreenTitle } from "./screen-title";
import { useSignInCopy } from "./sign-in-copy";
import { SignInProblemAlert } from "./sign-in-problem-alert";
import { useBrowserSignInAvailable } from "./use-browser-sign-in-available";
import { useLatestAttempt } from "./use-latest-attempt";

/** A second press this soon is the same wish; later it starts over. */
const SIGN_IN_RETRY_GUARD_MS = 1500;

interface Progress {
  busy?: "form" | "browser";
  problem?: ToldProblem;
  isCancelled?: boolean;
}

export function DesktopSignInForm() {
  const { bridge, locale, hasExpired, login, refresh } = useDesktopAuth();
  const copy = useSignInCopy();
  const [email, setEmail] = useState("");
  const [password, setPassword] = useState("");
  const [progress, setProgress] = useState<Progress>({});
  const [linkFailed, setLinkFailed] = useState(false);
  const beginAttempt = useLatestAttempt();
  const isBrowserAvailable = useBrowserSignInAvailable();
  const pressedAt = useRef(Number.NEGATIVE_INFINITY);
  const emailField = useRef<HTMLInputElement>(null);

  // A dialog that went with its session has left the focus on some link: one more Enter would open it.
  useEffect(() => emailField.current?.focus(), []);

  /** The newest attempt is the only one that shows anything. */
  function begin(busy?: Progress["busy"]) {
    setLinkFailed(false);
    setProgress({ busy });
    return beginAttempt();
  }

  const problemOf = (failure: Pick<LocalAuthFailure, "code" | "retryAfterSeconds">): ToldProblem => ({
    in: (words) => describeDesktopAuthError(words, failure, "login"),
  });

  async function submit(event: FormEvent) {
    event.preventDefault();
    const isComplete = email.trim() !== "" && password !== "";
    const isLatest = begin(isComplete ? "form" : undefined);
    if (!isComplete) return setProgress({ problem: problemOf({ code: "invalid_argument" }) });
    const result = await login(email.trim(), password);
    if (!isLatest()) return;
    if (result.ok) setPassword("");
    setProgress({ problem: result.ok ? undefined : problemOf(result) });
  }

  async function signInWith(provider: SignInProvider, button: HTMLButtonElement) {
    if (performance.now() - pressedAt.current < SIGN_IN_RETRY_GUARD_MS) return;
    pressedAt.current = performance.now();
    const isLatest = begin("browser");
    const outcome = await beginBrowserSignIn(bridge, isBrowserAvailable, provider, locale);
    if (!isLatest()) return;
    pressedAt.current = Number.NEGATIVE_INFINITY;
    const hasNoBrowser = outcome.kind === "failed" && outcome.code === "browser_unavailable";
    setLinkFailed(hasNoBrowser);
    setProgress(hasNoBrowser ? {} : progressAfter(outcome));
    if (outcome.kind === "signedIn") await refresh();
    // Minutes may have passed, and the member may be typing the password instead.
    else if (document.activeElement === document.body) button.focus();
  }

  function progressAfter(outcome: BrowserSignInOutcome): Progress {
    if (outcome.kind !== "failed") return { isCancelled: outcome.kind === "cancelled" };
    const { code } = outcome;
    // The browser has waited for the member longer than the service allows.
    const hasExpired = code === "operation_timeout";
    const text = code === "capability_unavailable" ? "errorUnavailable" : "errorGeneric";
    return {
      problem: {
        in: ({ auth }) => ({
          title: auth("errorTitle"),
          body: auth(hasExpired ? "pendingExpired" : text),
          code: hasExpired ? null : code,
        }),
      },
    };
  }

  const origin = browserOriginOf();
  const passwordLink = (label: string) =>
    origin && (
      <ExternalLink
        href={`${origin}/${locale}/forgot-password`}
        onOpened={(opened) => setLinkFailed(!opened)}
      >
        {label}
      </ExternalLink>
    );
  const { busy, isCancelled } = progress;
  const problem = progress.problem?.in(copy) ?? null;

  return (
    <>
      <ScreenTitle lead={copy.auth("signInLead")}>{copy.auth("signIn")}</ScreenTitle>
      <div className="mt-4.5 grid gap-3 empty:mt-0">
        <SignInProblemAlert
          problem={problem}
          action={problem?.locked && passwordLink(copy.auth("loginLockedReset"))}
        />
        {linkFailed && (
          <Notice tone="danger" announce="alert">
            {copy.desktop("openAdminFailed")}
          </Notice>
        )}
        {hasExpired && !problem && !isCancelled && (
          <Notice announce="status">{copy.auth("pendingExpired")}</Notice>
        )}
        {isCancelled && <Notice announce="status">{copy.auth("signInCancelled")}</Notice>}
      </div>
      <form noValidate onSubmit={submit} className="mt-4.5 grid gap-3.5">
        <FormField label={copy.auth("email")}>
          <TextInput
            ref={emailField}
            data-autofocus=""
            type="email"
            autoComplete="username"
            value={email}
            onChange={(event) => setEmail(event.target.value)}
          />
        </FormField>
        <FormField label={copy.auth("password")}>
          <TextInput
            type="password"
            autoComplete="current-password"
            value={password}
            onChange={(event) => setPassword(event.target.value)}
          />
        </FormField>
        <p className="-mt-1.5 text-right text-xs">{passwordLink(copy.auth("forgotPassword"))}</p>
        <Button
          type="submit"
          variant="primary"
          size="lg"
          className="mt-0.5 min-h-control"
          disabled={busy === "form"}
          aria-busy={busy === "form"}
        >
          {copy.auth("signIn")}
        </Button>
      </form>
      <BrowserSignInButtons isPending={busy === "browser"} onChoose={signInWith} />
    </>
  );
}
