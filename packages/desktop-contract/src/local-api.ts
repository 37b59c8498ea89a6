import { isSendableFileName } from "./file-names";
import {
  among,
  anyOf,
  arrayOf,
  type Guard,
  type Guarded,
  integerFrom,
  isUuid,
  nullable,
  oneOf,
  ownData,
  recordOf,
  textUpTo,
  textUpToBytes,
} from "./record";

/**
 * The page's road to the service. The page has no network of its own: it hands each request to the shell, which
 * sends it under the signed-in session, and it learns from the shell who is signed in.
 */

export const LOCAL_API_METHODS = ["GET", "POST", "PUT", "PATCH", "DELETE"] as const;
export type LocalApiMethod = (typeof LOCAL_API_METHODS)[number];

const isBytes: Guard<Uint8Array> = (value) => value instanceof Uint8Array;

const KIB = 1024;
const MIB = 1024 * KIB;

/** With its query. */
export const MAX_API_PATH_LENGTH = 2048;
const MAX_JSON_BYTES = 8 * MIB;
const MAX_FIELD_BYTES = 64 * KIB;
const MAX_FORM_PARTS = 16;
/** All that a form may hold beside its files. */
export const MAX_FIELDS_BYTES = MAX_FORM_PARTS * MAX_FIELD_BYTES;

export const isRequestId = textUpTo(64, /^[A-Za-z0-9_-]{8,}$/);
export const isEpoch = textUpTo(96, /^[A-Za-z0-9_.-]+$/);

const isPartName = textUpTo(64, /^[A-Za-z0-9_.-]+$/);
const isField = recordOf({ name: isPartName, value: textUpToBytes(MAX_FIELD_BYTES) });
const fileHead = {
  name: isPartName,
  filename: isSendableFileName,
  type: textUpTo(129, /^(?:[a-z0-9][a-z0-9!#$&^_.+-]{0,63}\/[a-z0-9][a-z0-9!#$&^_.+-]{0,63})?$/),
};

const isHeaderValue = textUpTo(256);
const isHeaders: Guard<Readonly<Record<string, string>>> = (value): value is Record<string, string> => {
  const headers = ownData(value);
  return headers !== null && Object.values(headers).every(isHeaderValue);
};

/** Bounds what may cross to the shell at all; the shell knows what each request may carry. */
const requestWith = <FilePart>(isFilePart: Guard<FilePart>) =>
  recordOf({
    version: among([1]),
    /** Drawn anew for every request; `cancel` names the request by it. */
    id: isRequestId,
    /** The session epoch that the page believes in; a request of an older one is refused. */
    epoch: isEpoch,
    method: among(LOCAL_API_METHODS),
    /** From "/api/v1/" on, query included. */
    path: textUpTo(MAX_API_PATH_LENGTH),
    headers: isHeaders,
    body: nullable(
      anyOf(
        recordOf({ kind: among(["json"]), text: textUpToBytes(MAX_JSON_BYTES) }),
        recordOf({ kind: among(["binary"]), bytes: isBytes }),
        recordOf({ kind: among(["form"]), parts: arrayOf(anyOf(isField, isFilePart), MAX_FORM_PARTS) }),
      ),
    ),
  });

const isBlob: Guard<Blob> = (value) => value instanceof Blob;

/** A page hands over its files as they are and never reads them. */
export const isLocalApiRequest = requestWith(recordOf({ ...fileHead, file: isBlob }));
export type LocalApiRequest = Guarded<typeof isLocalApiRequest>;
export type LocalApiBody = NonNullable<LocalApiRequest["body"]>;

/** What the shell hears first. The bytes of the files follow in pieces, so that nobody ever holds a long message. */
export const isAnnouncedRequest = requestWith(recordOf({ ...fileHead, size: integerFrom(0) }));
export type AnnouncedRequest = Guarded<typeof isAnnouncedRequest>;
export type AnnouncedBody = NonNullable<AnnouncedRequest["body"]>;

/** The next bytes of one of a request's files, by its place among them. */
export const isFilePiece = recordOf({ id: isRequestId, file: integerFrom(0), bytes: isBytes });
export type FilePiece = Guarded<typeof isFilePiece>;

export interface LocalApiResponse {
  readonly status: number;
  readonly headers: readonly (readonly [name: string, value: string])[];
  readonly body: Uint8Array | null;
}

export type LocalApiFailureCode =
  | "auth_required"
  /** It has changed or gone since the member chose it. */
  | "file_unreadable"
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

export const isLocalLogin = recordOf({ email: textUpTo(320, /\S/), password: textUpTo(1024, /./s) });
export const isLocalOrgChoice = recordOf({ orgId: isUuid });

// Answers of the shell. They are judged by what the page relies on: bodies are large, and identities still grow.

const member = (value: unknown, name: string): unknown =>
  value !== null && typeof value === "object" ? (value as Record<string, unknown>)[name] : undefined;

const isFailure = (value: unknown): boolean =>
  member(value, "ok") === false && typeof member(value, "code") === "string";

export const isLocalSessionState = (value: unknown): value is LocalSessionState =>
  oneOf(member(value, "status"), LOCAL_SESSION_STATUSES) &&
  isEpoch(member(value, "epoch")) &&
  typeof member(value, "apiBase") === "string";

export const isLocalApiResult = (value: unknown): value is LocalApiResult =>
  (member(value, "ok") === true && member(value, "value") !== undefined) || isFailure(value);

/** The answer where everything else comes as events. */
export const isLocalConsent = (value: unknown): value is LocalApiResult<null> =>
  (member(value, "ok") === true && member(value, "value") === null) || isFailure(value);

export const isLocalSessionResult = (value: unknown): value is LocalApiResult<LocalSessionState> =>
  (member(value, "ok") === true && isLocalSessionState(member(value, "value"))) || isFailure(value);

export const isLocalAuthResult = (value: unknown): value is LocalAuthResult =>
  (member(value, "ok") === true && isLocalSessionState(member(value, "state"))) || isFailure(value);
