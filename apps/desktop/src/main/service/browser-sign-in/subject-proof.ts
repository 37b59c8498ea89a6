import { type ApiFetch, createApiClient } from "@rurove/api-client/create-client";
import { getAccountProfile, getSession } from "@rurove/api-client/resources/auth";
import { LOCALES, type Locale } from "@rurove/desktop-contract/paths";
import { isUuidV4, record } from "@rurove/desktop-contract/record";
import { mediaType } from "../../responses";
import { AuthFailure } from "./auth-failure";
import { findSubject } from "./subject-marker";

const REDIRECT_IN_PAGE = /NEXT_REDIRECT;(?:replace|push);(\/[^;"'\\<>\s]*);30[78];/g;

/** Whom a ticket signs in. */
export interface Subject {
  readonly userId: string;
  readonly orgId: string;
  readonly role: string;
}

export const sameSubject = (one: Subject, other: Subject): boolean =>
  one.userId === other.userId && one.orgId === other.orgId && one.role === other.role;

export interface ProofOptions {
  /** Carries the ticket in question and leaves redirects alone. */
  readonly fetch: ApiFetch;
  readonly apiOrigin: string;
  readonly appOrigin: string;
  readonly locale: Locale;
  readonly connectUrl: string;
  /** Called after every wait; by throwing it ends the proof. */
  readonly check: () => void;
}

const isRedirect = ({ status }: Response) => status >= 300 && status <= 399;

/** Where a redirect leads inside the web application; null for anywhere else. */
const targetOf = (response: Response, appOrigin: string): string | null => {
  const location = response.headers.get("location") ?? "";
  if (!URL.canParse(location, appOrigin)) return null;
  const { origin, pathname, search } = new URL(location, appOrigin);
  return origin === appOrigin ? pathname + search : null;
};

/** The page as text, if it can only be read as UTF-8. */
const readHtml = async (response: Response): Promise<string> => {
  const type = response.headers.get("content-type") ?? "";
  const charset = /;[\t ]*charset[\t ]*=[\t ]*"?([^";\t ]*)/i.exec(type)?.[1]?.toLowerCase();
  const text = await response.text();
  const unlabelled = text.replace(/<meta charset="utf-8"\/?>/gi, "");
  const relabels = /charset/i.test(unlabelled) || unlabelled.includes("\u001b");
  const isUtf8 = charset === undefined ? !relabels : charset === "utf-8" || charset === "utf8";
  if (mediaType(type) !== "text/html" || !isUtf8) throw new AuthFailure("internal_error");
  return text;
};

const readSubject = (json: string): Subject => {
  let value: unknown;
  try {
    value = JSON.parse(json);
  } catch {
    // Refused below.
  }
  const subject = record(value, ["user_id", "org_id", "role"]);
  if (!subject || !Object.values(subject).every((member) => typeof member === "string")) {
    throw new AuthFailure("internal_error");
  }
  return { userId: subject.user_id, orgId: subject.org_id, role: subject.role } as Subject;
};

/** The page that the member has just approved must name the same member. */
const proveByConnectPage = async (
  subject: Subject,
  { fetch, appOrigin, connectUrl, check }: ProofOptions,
) => {
  const page = await fetch(connectUrl, { headers: { accept: "text/html" }, redirect: "manual" });
  check();
  if (isRedirect(page)) {
    const target = targetOf(page, appOrigin)?.split("?")[0];
    const isLogin = LOCALES.some((locale) => target === `/${locale}/login`);
    throw new AuthFailure(isLogin ? "auth_required" : "internal_error");
  }
  if (page.status >= 500) throw new AuthFailure("service_unavailable");
  if (page.status === 404) throw new AuthFailure("capability_unavailable");
  if (page.status !== 200) throw new AuthFailure("internal_error");
  const marker = findSubject(await readHtml(page));
  check();
  if (marker === null) throw new AuthFailure("capability_unavailable");
  if (!sameSubject(readSubject(marker), subject)) throw new AuthFailure("subject_changed");
};

/** The web application must send this member home, each role to its own place. */
const proveByHomePage = async ({ role }: Subject, { fetch, appOrigin, locale, check }: ProofOptions) => {
  const page = await fetch(`${appOrigin}/${locale}`, {
    headers: { accept: "text/html" },
    redirect: "manual",
  });
  check();
  if (page.status >= 500) throw new AuthFailure("service_unavailable");
  let target: string | null | undefined;
  if (isRedirect(page)) {
    target = targetOf(page, appOrigin);
  } else if (page.status === 200) {
    const targets = new Set([...(await readHtml(page)).matchAll(REDIRECT_IN_PAGE)].map(([, path]) => path));
    check();
    if (targets.size === 1) [target] = targets;
  }
  if (!target) throw new AuthFailure("internal_error");
  if (target.split("?")[0] === `/${locale}/login`) throw new AuthFailure("auth_required");
  const home = `/${locale}/${role === "admin" ? "org-admin" : "meetings"}`;
  if (target !== home) throw new AuthFailure("subject_changed");
};

/** Finds out whom the ticket signs in, and accepts it only when API and web pages agree. */
export const proveSubject = async (options: ProofOptions): Promise<Subject> => {
  const { fetch, apiOrigin, check } = options;
  const client = createApiClient({ baseUrl: apiOrigin, fetch });

  const session = await getSession(client);
  check();
  const { user_id: userId, org_id: orgId, role } = session;
  if (!isUuidV4(userId)) throw new AuthFailure("internal_error");
  if (!isUuidV4(orgId) || typeof role !== "string" || role === "") throw new AuthFailure("permission_denied");
  const subject = { userId, orgId, role };

  const profile = await getAccountProfile(client);
  check();
  if (
    !sameSubject({ userId: profile.user_id, orgId: profile.org_id, role: profile.role } as Subject, subject)
  ) {
    throw new AuthFailure("subject_changed");
  }
  if ((profile.membership_state ?? "active") !== "active") throw new AuthFailure("permission_denied");

  await proveByConnectPage(subject, options);
  await proveByHomePage(subject, options);
  return subject;
};
