import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import { type AccountProfile, getAccountProfile, getSession } from "@rurove/api-client/resources/auth";
import type {
  LocalIdentity,
  LocalOrganization,
  SuspendedOrganization,
} from "@rurove/desktop-contract/local-api";
import { isUuid } from "@rurove/desktop-contract/record";
import { SessionFailure } from "./session-failure";

/** The two answers do not fit together: they may be from before and after a change. */
const inconsistent = () => new Error("The service's answers do not name one member");

const text = (value: unknown): string => (typeof value === "string" ? value : "");

/** An answer that is malformed now will be malformed again, so this failure is final. */
const readList = <Entry>(value: unknown, read: (entry: Record<string, unknown>) => Entry | null): Entry[] => {
  if (!Array.isArray(value)) throw new SessionFailure("internal_error");
  return value.map((entry) => {
    const known = entry !== null && typeof entry === "object" ? read(entry) : null;
    if (!known) throw new SessionFailure("internal_error");
    return known;
  });
};

const organization = ({ org_id, name, role }: Record<string, unknown>): LocalOrganization | null =>
  isUuid(org_id) && typeof name === "string" && typeof role === "string"
    ? { orgId: org_id, name, role }
    : null;

const suspendedOrganization = ({ org_id, name }: Record<string, unknown>): SuspendedOrganization | null =>
  isUuid(org_id) && typeof name === "string" ? { orgId: org_id, name } : null;

const unlessUnauthorized = <T>(request: Promise<T>): Promise<T | undefined> =>
  request.catch((error) => {
    if (error instanceof ApiClientError && error.status === 401) return undefined;
    throw error;
  });

/**
 * Asks the service whose session this is. A rejection says that nothing is known; only a `SessionFailure` is not
 * worth another try.
 */
export const readIdentity = async (client: ApiClient): Promise<LocalIdentity> => {
  const session = await unlessUnauthorized(getSession(client));
  if (session === undefined) return { status: "signed-out" };
  const { user_id: userId, org_id: orgId, role } = session;

  // Without an organisation the service may refuse the profile and still know the member.
  const profile: Partial<AccountProfile> | undefined = await unlessUnauthorized(getAccountProfile(client));
  if (!profile && orgId !== null) return { status: "signed-out" };
  if (!isUuid(userId) || (profile && profile.user_id !== userId)) throw inconsistent();
  if (orgId !== null && !isUuid(orgId)) throw inconsistent();

  const membership = profile?.membership_state ?? "active";
  const blocked = membership === "suspended" || membership === "removed";
  if (profile && profile.org_id !== orgId && !(blocked && profile.org_id === null)) throw inconsistent();

  const organizations = readList(session.organizations, organization);
  const suspended = readList(session.suspended_organizations ?? [], suspendedOrganization);
  const email = text(profile?.email);

  if (orgId === null) {
    return organizations.length === 0 && profile?.is_redado_admin === true
      ? { status: "operator-only", userId, email }
      : { status: "select-org", userId, email, organizations, suspended };
  }
  if (role === null || membership !== "active") {
    return {
      status: "membership-blocked",
      userId,
      email,
      orgId,
      reason: blocked ? membership : "inactive",
      organizations: organizations.filter((other) => other.orgId !== orgId),
      suspended,
    };
  }
  if (!text(role) || profile?.role !== role) throw inconsistent();
  return {
    status: "signed-in",
    userId,
    orgId,
    role,
    email,
    displayName: text(profile.display_name),
    orgName: text(profile.org_name) || null,
    isRedadoAdmin: profile.is_redado_admin === true,
    organizations,
  };
};
