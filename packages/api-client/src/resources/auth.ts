import type { SignInProvider } from "@rurove/desktop-contract/sign-in";
import type { ApiClient, AskingClient } from "../create-client";

export const PASSWORD_MIN_LENGTH = 8;

export interface OrganizationMembership {
  org_id: string;
  name: string;
  role: string;
}

export interface Session {
  user_id: string;
  /** Null until an organisation is chosen. */
  org_id: string | null;
  role: string | null;
  /** The active memberships, the current one included. */
  organizations: OrganizationMembership[];
  suspended_organizations?: { org_id: string; name: string }[] | null;
}

export interface AccountProfile {
  user_id: string;
  org_id: string | null;
  role: string | null;
  /** Absent means "active". */
  membership_state?: "active" | "suspended" | "removed";
  email: string;
  display_name: string;
  org_name: string | null;
  org_timezone: string;
  is_redado_admin: boolean;
  has_password: boolean;
  sign_in_providers: SignInProvider[];
  minutes_language: string | null;
  admin_welcome_due: boolean;
  /** The member wants no tour to start by itself. */
  app_tour_held: boolean;
}

const PROFILE_PATH = "/api/v1/auth/profile";

export const getSession = (client: AskingClient) => client.get<Session>("/api/v1/auth/me");

export const getAccountProfile = (client: AskingClient) => client.get<AccountProfile>(PROFILE_PATH);

export const markAdminWelcomeSeen = (client: ApiClient) =>
  client.patch<AccountProfile>(PROFILE_PATH, { admin_welcome_seen: true });

export const setMinutesLanguage = (client: ApiClient, language: string | null) =>
  client.patch<AccountProfile>(PROFILE_PATH, { minutes_language: language });

export const changePassword = (
  client: ApiClient,
  body: { current_password: string; new_password: string },
): Promise<void> => client.post("/api/v1/auth/password/change", body);

// Each of these answers with a changed session cookie: only the shell calls them.

export const login = (client: ApiClient, body: { email: string; password: string }): Promise<void> =>
  client.post("/api/v1/auth/login", body);

export const selectOrg = (client: ApiClient, body: { org_id: string }): Promise<void> =>
  client.post("/api/v1/auth/select-org", body);

export const logout = (client: ApiClient): Promise<void> => client.post("/api/v1/auth/logout", {});
