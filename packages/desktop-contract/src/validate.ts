import {
  DESKTOP_MAX_ADDRESS_LENGTH,
  DESKTOP_MAX_ERROR_MESSAGE_LENGTH,
  DESKTOP_MAX_LABEL_LENGTH,
  DESKTOP_MAX_URL_LENGTH,
  DESKTOP_MINI_MAX_DRAFTS,
  DESKTOP_MINI_MAX_KEY_LENGTH,
  DESKTOP_MINI_MAX_SOURCES,
  DESKTOP_MINI_MAX_SPEAKERS,
  DESKTOP_MINI_MAX_TEXT_LENGTH,
  DESKTOP_MINI_MAX_TURNS,
} from "./limits";
import { isSafeAdminPath, isSafeAppPath, LOCALES } from "./paths";
import {
  among,
  anyOf,
  arrayOf,
  boundedText,
  controlFree,
  type Guard,
  type Guarded,
  integerFrom,
  isBoolean,
  isUuid,
  isUuidV4,
  nullable,
  recordOf,
} from "./record";

// Vocabularies

export const PROVIDERS = [
  "backlog",
  "dropbox",
  "google_drive",
  "jira",
  "notion",
  "slack",
  "zoho_crm",
] as const;
export type Provider = (typeof PROVIDERS)[number];

/** Recorder states. */
export const STATES = [
  "connecting",
  "recording",
  "pausing",
  "paused",
  "reconnecting",
  "interrupted",
  "stopped",
] as const;
export type RecorderState = (typeof STATES)[number];

export const STOP_REASONS = ["user", "silence", "pause_timeout", "quota_grace", "abandoned"] as const;
export type StopReason = (typeof STOP_REASONS)[number];

/** What the mini window asks of the recording. */
export const COMMANDS = [
  "pause",
  "resume",
  "stop",
  "restore",
  "extend-silence",
  "extend-pause",
  "confirm-presence",
] as const;
export type MiniCommand = (typeof COMMANDS)[number];

export const CARD_MODES = ["sentence", "paragraph"] as const;
export type CardMode = (typeof CARD_MODES)[number];

export const ERROR_CODES = [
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
  "transport_unavailable",
  "internal_error",
] as const;
export type ErrorCode = (typeof ERROR_CODES)[number];

/** The failures that may pass by themselves. */
export const RETRYABLE: readonly ErrorCode[] = [
  "operation_busy",
  "service_unavailable",
  "transport_unavailable",
];

// Building blocks

const WHITE_SPACE = /\s/;

/** The value of every operation that returns nothing. */
export const isVoid: Guard<null> = (value): value is null => value === null;

const visibleText =
  (maximum: number): Guard<string> =>
  (value): value is string =>
    boundedText(value, maximum) && value.trim() !== "";

/** An http(s) address that may be shown to the system: no credentials, no hidden line breaks. */
export const externalUrl = (value: unknown): value is string => {
  if (!boundedText(value, DESKTOP_MAX_URL_LENGTH)) return false;
  // Without an authority a browser takes the next part of the path for it, credentials and all.
  const authority = /^https?:\/\/([^/?#]+)/i.exec(value)?.[1];
  if (authority === undefined || authority.includes("@") || value.includes("\\")) return false;
  try {
    const url = new URL(value);
    return controlFree(decodeURIComponent(value)) && url.hostname !== "";
  } catch {
    return false;
  }
};

// What the application offers and what it guards

export const isDesktopCapabilities = recordOf(
  {
    platform: among(["win32", "darwin", "linux"]),
    systemAudio: among(["available", "needs-permission", "unsupported"]),
    miniWindow: isBoolean,
    signIn: among(["available", "unavailable"]),
    connector: among(["available", "unavailable"]),
    lifecycle: among(["available", "unavailable"]),
  },
  {
    /** Which Windows privacy switch governs the microphone. */
    optional: { windowsMicSwitch: among(["app", "desktop-apps"]) },
    rule: (capabilities) => capabilities.platform === "win32" || !("windowsMicSwitch" in capabilities),
  },
);
export type DesktopCapabilities = Guarded<typeof isDesktopCapabilities>;

/** What leaving the page now would harm. */
export const isDesktopProtection = recordOf(
  { reason: nullable(among(["unsaved", "recording", "busy"])), sessionId: nullable(isUuid) },
  {
    rule: ({ reason, sessionId }) =>
      reason === null ? sessionId === null : reason !== "recording" || sessionId !== null,
  },
);
export type DesktopProtection = Guarded<typeof isDesktopProtection>;

export const isDesktopCloseRequest = recordOf({
  id: isUuidV4,
  action: among(["close", "quit", "reload", "update"]),
});
export type DesktopCloseRequest = Guarded<typeof isDesktopCloseRequest>;

export const isDesktopCloseResolution = recordOf({ id: isUuidV4, decision: among(["cancel", "allow"]) });
export type DesktopCloseResolution = Guarded<typeof isDesktopCloseResolution>;

export const isDesktopPowerEvent = recordOf({
  kind: among(["suspend", "resume"]),
  /** Rises with every event. */
  sequence: integerFrom(1),
});
export type DesktopPowerEvent = Guarded<typeof isDesktopPowerEvent>;

// What opens outside the window

export const isDesktopExternalTarget = anyOf(
  recordOf({ purpose: among(["admin"]), path: isSafeAdminPath }),
  recordOf({
    purpose: among(["drive-folder"]),
    locale: among(LOCALES),
    sessionId: isUuid,
    bindingId: isUuid,
    pickId: isUuid,
  }),
  recordOf({ purpose: among(["microphone-settings"]) }),
  recordOf({ purpose: among(["help", "support", "external-link"]), url: externalUrl }),
);
export type DesktopExternalTarget = Guarded<typeof isDesktopExternalTarget>;

export const isDesktopSignInInput = recordOf({
  provider: among(["google", "microsoft"]),
  returnPath: isSafeAppPath,
});
export type DesktopSignInInput = Guarded<typeof isDesktopSignInInput>;

export const isDesktopConnectorInput = recordOf({
  provider: among(PROVIDERS),
  /** The account to connect. */
  address: (value): value is string =>
    boundedText(value, DESKTOP_MAX_ADDRESS_LENGTH) && value !== "" && !WHITE_SPACE.test(value),
  label: nullable((value): value is string => boundedText(value, DESKTOP_MAX_LABEL_LENGTH)),
  returnPath: isSafeAppPath,
});
export type DesktopConnectorInput = Guarded<typeof isDesktopConnectorInput>;

export const isDesktopConnectorReceipt = recordOf({
  provider: among(PROVIDERS),
  state: among(["connected"]),
});
export type DesktopConnectorReceipt = Guarded<typeof isDesktopConnectorReceipt>;

// The mini window

export const miniKey = (value: unknown): value is string => boundedText(value, DESKTOP_MINI_MAX_KEY_LENGTH);
export const miniText = (value: unknown): value is string =>
  boundedText(value, DESKTOP_MINI_MAX_TEXT_LENGTH, true);
const miniId: Guard<string> = (value): value is string => miniKey(value) && value !== "";

/** One run of the mini window for one meeting; every record between the two windows names it. */
const context = { sessionId: isUuid, generation: isUuidV4 };

export const isDesktopMiniContext = recordOf(context);
export type DesktopMiniContext = Guarded<typeof isDesktopMiniContext>;

export const miniTurn = recordOf(
  { key: miniId, speaker: miniKey, text: miniText, translated: nullable(miniText) },
  {
    optional: {
      seq: integerFrom(0),
      presentationMode: among(CARD_MODES),
      presentationEpoch: integerFrom(0),
      epochBoundary: isBoolean,
      boundaryReason: among(["auto_renew"]),
    },
  },
);
export type DesktopMiniTurn = Guarded<typeof miniTurn>;

const miniInterimLine = recordOf({ text: miniText, speaker: miniKey });
export type DesktopMiniInterimLine = Guarded<typeof miniInterimLine>;

const miniTranslationDraft = recordOf({
  id: miniId,
  source: miniText,
  translated: miniText,
  speaker: miniKey,
});
export type DesktopMiniTranslationDraft = Guarded<typeof miniTranslationDraft>;

export const miniTranscript = recordOf(
  {
    speakers: arrayOf(visibleText(DESKTOP_MINI_MAX_KEY_LENGTH), DESKTOP_MINI_MAX_SPEAKERS),
    finals: arrayOf(miniTurn, DESKTOP_MINI_MAX_TURNS),
    interim: arrayOf(miniInterimLine, DESKTOP_MINI_MAX_DRAFTS),
    translationDrafts: arrayOf(miniTranslationDraft, DESKTOP_MINI_MAX_DRAFTS),
    translating: isBoolean,
    contentMode: among(["bilingual", "translation"]),
    cardMode: among(CARD_MODES),
    presentationEpoch: integerFrom(0),
  },
  { rule: ({ speakers }) => new Set(speakers).size === speakers.length },
);
export type DesktopMiniTranscript = Guarded<typeof miniTranscript>;

/** The warning that precedes an automatic stop. */
export const isDesktopMiniWarning = anyOf(
  recordOf({ kind: among(["presence"]) }),
  recordOf({ kind: among(["silence"]), remainingMinutes: integerFrom(0) }),
  recordOf({ kind: among(["pause"]), pausedMinutes: integerFrom(0), remainingMinutes: integerFrom(0) }),
);
export type DesktopMiniWarning = Guarded<typeof isDesktopMiniWarning>;

const captureSources = arrayOf(among(["display", "mic"]), DESKTOP_MINI_MAX_SOURCES);
/** Sources have one order, so that equal sets are equal records. */
export const orderedSources = (sources: Guarded<typeof captureSources>): boolean =>
  sources.length < 2 || (sources[0] === "display" && sources[1] === "mic");

const elapsedSeconds: Guard<number> = (value): value is number =>
  typeof value === "number" && value >= 0 && value <= Number.MAX_SAFE_INTEGER;

export const isDesktopMiniSnapshot = recordOf(
  {
    ...context,
    /** Rises with every snapshot of one generation. */
    revision: integerFrom(1),
    state: among(STATES),
    elapsedSeconds,
    transcript: miniTranscript,
    stopReason: nullable(among(STOP_REASONS)),
    warning: nullable(isDesktopMiniWarning),
    unheardSources: captureSources,
    error: nullable(among(["capture", "transcript-save", "audio-save", "signed-out"])),
  },
  {
    /** The service ended the recording; then there is no reason of the recorder's own. */
    optional: { serviceStopped: isBoolean },
    rule: ({ state, stopReason, serviceStopped, warning, unheardSources }) =>
      (state === "stopped") === (stopReason !== null || serviceStopped === true) &&
      (warning === null || state === (warning.kind === "pause" ? "paused" : "recording")) &&
      orderedSources(unheardSources),
  },
);
export type DesktopMiniSnapshot = Guarded<typeof isDesktopMiniSnapshot>;

export const isDesktopMiniCommandInput = recordOf({ ...context, command: among(COMMANDS) });
export type DesktopMiniCommandInput = Guarded<typeof isDesktopMiniCommandInput>;

export const isDesktopMiniCommandRequest = recordOf({ ...context, id: isUuidV4, command: among(COMMANDS) });
export type DesktopMiniCommandRequest = Guarded<typeof isDesktopMiniCommandRequest>;

// Answers

export const isDesktopError = recordOf(
  {
    code: among(ERROR_CODES),
    message: visibleText(DESKTOP_MAX_ERROR_MESSAGE_LENGTH),
    retryable: isBoolean,
  },
  { rule: ({ code, retryable }) => retryable === RETRYABLE.includes(code) },
);
export type DesktopError = Guarded<typeof isDesktopError>;

export type DesktopFailure = { readonly ok: false; readonly error: DesktopError };
export type DesktopResult<T> = { readonly ok: true; readonly value: T } | DesktopFailure;

const isDesktopFailure: Guard<DesktopFailure> = recordOf({ ok: among([false]), error: isDesktopError });

export const isDesktopResult = <T>(value: unknown, validate: Guard<T>): value is DesktopResult<T> =>
  isDesktopFailure(value) || recordOf({ ok: among([true]), value: validate })(value);

export const desktopError = (code: ErrorCode): DesktopFailure => ({
  ok: false,
  error: { code, message: `Desktop operation failed: ${code}`, retryable: RETRYABLE.includes(code) },
});

export const isDesktopMiniCommandResolution = recordOf({
  ...context,
  id: isUuidV4,
  result: (value): value is DesktopResult<null> => isDesktopResult(value, isVoid),
});
export type DesktopMiniCommandResolution = Guarded<typeof isDesktopMiniCommandResolution>;
