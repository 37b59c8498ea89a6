import type { LocalAuthFailure } from "@rurove/desktop-contract/local-api";
import { waitTime } from "../lib/wait-time";
import type { SignInCopy } from "./sign-in-copy";

export interface SignInProblem {
  title: string;
  body: string;
  /** For the member to tell whoever helps. */
  code: string | null;
  /** Signing in is refused for a while. */
  locked?: true;
  /** The message whose remedy the help has */
  explained?: string;
}

/** A message that is there while the member chooses another language is then read in that one. */
export type ToldProblem = { in: (copy: SignInCopy) => SignInProblem | null };

export type AuthOperation = "login" | "org" | "logout";

const DEFAULT_LOCK_SECONDS = 60;

/** What a refused sign-in means to the member; null when there is nothing to say. */
export function describeDesktopAuthError(
  copy: SignInCopy,
  failure: Pick<LocalAuthFailure, "code" | "retryAfterSeconds">,
  operation: AuthOperation,
): SignInProblem | null {
  const { code } = failure;
  const title = operation === "logout" ? copy.desktop("logoutFailedTitle") : copy.auth("errorTitle");
  switch (code) {
    case "superseded":
    case "operation_cancelled":
      return null;
    case "invalid_credentials":
      return {
        title,
        body: copy.desktop("invalidCredentials"),
        code: null,
        explained: "signIn.invalidCredentials",
      };
    case "login_locked":
      return {
        title: copy.auth("signInBlockedTitle"),
        body: `${loginLockedMessage(copy, failure.retryAfterSeconds)} ${copy.auth("loginLockedHint")}`,
        code: null,
        locked: true,
      };
    case "auth_required":
      return { title, body: copy.auth("pendingExpired"), code: null };
    case "invalid_argument":
      return {
        title,
        body: operation === "login" ? copy.desktop("missingFields") : copy.auth("errorGeneric"),
        code,
      };
    case "permission_denied":
      return operation === "org"
        ? { title, body: copy.desktop("orgDenied"), code, explained: "signIn.orgDenied" }
        : { title, body: copy.auth("signInBlocked"), code, explained: "common.auth.signInBlocked" };
    case "transport_unavailable":
      return { title, body: copy.desktop("offline"), code };
    case "operation_timeout":
      return { title, body: copy.desktop("timeout"), code };
    case "operation_busy":
      return { title, body: copy.desktop("busy"), code };
    default:
      return { title, body: copy.auth("errorGeneric"), code };
  }
}

function loginLockedMessage({ auth }: SignInCopy, seconds = DEFAULT_LOCK_SECONDS): string {
  const left = waitTime(seconds);
  return left.hours === 0 ? auth("loginLockedMinutes", left) : auth("loginLockedHours", left);
}
