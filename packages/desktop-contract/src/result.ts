import { among, type Guard, type Guarded, isBoolean, recordOf, visibleText } from "./record";

/** How the shell answers a page, and the page a question of the shell. */

const ERROR_CODES = [
  "bridge_incompatible",
  "invalid_argument",
  "untrusted_sender",
  "capability_unavailable",
  "permission_denied",
  "unsafe_target",
  "request_stale",
  "session_stale",
  "invalid_state",
  "operation_busy",
  "operation_cancelled",
  "operation_timeout",
  "owner_unavailable",
  "auth_required",
  "subject_changed",
  "service_unavailable",
  "browser_unavailable",
  "transport_unavailable",
  "internal_error",
] as const;
export type ErrorCode = (typeof ERROR_CODES)[number];

/** The failures that may pass by themselves. */
const RETRYABLE: readonly ErrorCode[] = ["operation_busy", "service_unavailable", "transport_unavailable"];

export const isDesktopError = recordOf(
  {
    code: among(ERROR_CODES),
    message: visibleText(160),
    retryable: isBoolean,
  },
  { rule: ({ code, retryable }) => retryable === RETRYABLE.includes(code) },
);
type DesktopError = Guarded<typeof isDesktopError>;

export type DesktopFailure = { readonly ok: false; readonly error: DesktopError };
export type DesktopResult<T> = { readonly ok: true; readonly value: T } | DesktopFailure;

const isDesktopFailure: Guard<DesktopFailure> = recordOf({ ok: among([false]), error: isDesktopError });

export const isDesktopResult = <T>(value: unknown, validate: Guard<T>): value is DesktopResult<T> =>
  isDesktopFailure(value) || recordOf({ ok: among([true]), value: validate })(value);

export const desktopError = (code: ErrorCode): DesktopFailure => ({
  ok: false,
  error: { code, message: `Desktop operation failed: ${code}`, retryable: RETRYABLE.includes(code) },
});

/** The value of every operation that returns nothing. */
export const isVoid: Guard<null> = (value): value is null => value === null;
