/**
 * The page's road to the service. The page has no network of its own: it hands each request to the shell, which
 * sends it under the signed-in session, and it learns from the shell who is signed in.
 */

export const LOCAL_API_GLOBAL = "ruroveLocalApi";

export const LOCAL_API_METHODS = ["GET", "POST", "PUT", "PATCH", "DELETE"] as const;
export type LocalApiMethod = (typeof LOCAL_API_METHODS)[number];

export type LocalApiFormPart =
  | { readonly name: string; readonly value: string }
  | { readonly name: string; readonly filename: string; readonly type: string; readonly bytes: Uint8Array };

export type LocalApiBody =
  | { readonly kind: "json"; readonly text: string }
  | { readonly kind: "binary"; readonly bytes: Uint8Array }
  | { readonly kind: "form"; readonly parts: readonly LocalApiFormPart[] };

export interface LocalApiRequest {
  readonly version: 1;
  /** Drawn anew for every request; `cancel` names the request by it. */
  readonly id: string;
  /** The session epoch that the page believes in; a request of an older one is refused. */
  readonly epoch: string;
  readonly method: LocalApiMethod;
  /** From "/api/v1/" on, query included. */
  readonly path: string;
  readonly headers: Readonly<Record<string, string>>;
  readonly body: LocalApiBody | null;
}

export interface LocalApiResponse {
  readonly status: number;
  readonly headers: readonly (readonly [name: string, value: string])[];
  readonly body: Uint8Array | null;
}

export type LocalApiFailureCode =
  | "auth_required"
  | "internal_error"
  | "invalid_argument"
  | "operation_busy"
  | "operation_cancelled"
  | "operation_timeout"
  | "response_too_large"
  | "session_stale"
  | "transport_unavailable"
  | "unsafe_target"
  | "untrusted_sender";

export type LocalApiResult<Value = LocalApiResponse> =
  { readonly ok: true; readonly value: Value } | { readonly ok: false; readonly code: LocalApiFailureCode };

export interface LocalOrganization {
  readonly orgId: string;
  readonly name: string;
  readonly role: string;
}

export interface SuspendedOrganization {
  readonly orgId: string;
  readonly name: string;
}

/** Who is signed in, as the service last confirmed it. */
export type LocalIdentity =
  | { readonly status: "unknown"; readonly problem: "unreachable" | null }
  | { readonly status: "signed-out" }
  | {
      readonly status: "select-org";
      readonly userId: string;
      readonly email: string;
      readonly organizations: readonly LocalOrganization[];
      readonly suspended: readonly SuspendedOrganization[];
    }
  | { readonly status: "operator-only"; readonly userId: string; readonly email: string }
  | {
      readonly status: "membership-blocked";
      readonly userId: string;
      readonly email: string;
      readonly orgId: string;
      readonly reason: "suspended" | "removed" | "inactive";
      /** Where else the member may go: the blocked organisation is not among them. */
      readonly organizations: readonly LocalOrganization[];
      readonly suspended: readonly SuspendedOrganization[];
    }
  | {
      readonly status: "signed-in";
      readonly userId: string;
      readonly orgId: string;
      readonly role: string;
      readonly email: string;
      readonly displayName: string;
      readonly orgName: string | null;
      readonly isRedadoAdmin: boolean;
      readonly organizations: readonly LocalOrganization[];
    };

export const LOCAL_SESSION_STATUSES = [
  "unknown",
  "signed-out",
  "select-org",
  "operator-only",
  "membership-blocked",
  "signed-in",
] as const satisfies readonly LocalIdentity["status"][];

export type LocalSessionState = LocalIdentity & {
  /** Changes with status, user, organisation, role or block, and with nothing else. */
  readonly epoch: string;
  /** Origin of the service; the page addresses its requests there. */
  readonly apiBase: string;
};

export type SignedInState = Extract<LocalSessionState, { status: "signed-in" }>;

export type LocalAuthFailureCode =
  | "auth_required"
  | "internal_error"
  | "invalid_argument"
  | "invalid_credentials"
  | "login_locked"
  | "operation_busy"
  | "operation_cancelled"
  | "operation_timeout"
  | "permission_denied"
  | "service_unavailable"
  | "superseded"
  | "transport_unavailable"
  | "untrusted_sender";

export interface LocalAuthFailure {
  readonly ok: false;
  readonly code: LocalAuthFailureCode;
  /** HTTP status of the service's refusal. */
  readonly status: number | null;
  /** With "login_locked" only. */
  readonly retryAfterSeconds?: number;
}

export type LocalAuthResult = { readonly ok: true; readonly state: LocalSessionState } | LocalAuthFailure;

/** The window object `ruroveLocalApi`. Its members answer failures and never throw. */
export interface LocalApi {
  readonly version: 1;
  request(input: LocalApiRequest): Promise<LocalApiResult>;
  cancel(id: string): void;
  /** Also subscribes this document to `onSessionChanged`. */
  getSession(): Promise<LocalApiResult<LocalSessionState>>;
  /** Asks the service again. */
  refresh(): Promise<LocalApiResult<LocalSessionState>>;
  login(email: string, password: string): Promise<LocalAuthResult>;
  selectOrg(orgId: string): Promise<LocalAuthResult>;
  logout(): Promise<LocalAuthResult>;
  onSessionChanged(listener: (state: LocalSessionState) => void): () => void;
}

const REQUEST_ID = /^[A-Za-z0-9_-]{8,64}$/;
const EPOCH = /^[A-Za-z0-9_.-]{1,96}$/;

export const isRequestId = (value: unknown): value is string =>
  typeof value === "string" && REQUEST_ID.test(value);
export const isEpoch = (value: unknown): value is string => typeof value === "string" && EPOCH.test(value);
