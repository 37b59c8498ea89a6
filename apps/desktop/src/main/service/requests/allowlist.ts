import { type LocalApiMethod, MAX_API_PATH_LENGTH } from "@rurove/desktop-contract/local-api";

/**
 * What a page may ask of the service. The first row that matches method and path decides, also when its body or
 * headers then refuse the request; what no row matches is refused.
 */

/** "json?" also admits no body. */
export type BodyRule = "none" | "json" | "json?" | "binary" | "form";

export interface AllowlistRule {
  readonly methods: readonly LocalApiMethod[];
  readonly path: RegExp;
  readonly body: BodyRule;
  /** By lower-case name. All of them are required and no other header is admitted. */
  readonly headers?: Readonly<Record<string, RegExp>>;
}

const API = "/api/v1/";

/** One path segment. It never holds two dots in a row, nor an escaped slash, backslash or dot. */
const SEGMENT = "(?:[A-Za-z0-9_~-]|%(?!2[EeFf]|5[Cc])[0-9A-Fa-f]{2}|\\.(?!\\.))+";

/** In `path`, "*" stands for one segment and a final "/<n" for up to n further ones. */
const rule = (
  methods: string,
  path: string,
  body: BodyRule,
  headers?: AllowlistRule["headers"],
): AllowlistRule => ({
  methods: (methods === "all" ? "GET POST PUT PATCH DELETE" : methods).split(" ") as LocalApiMethod[],
  path: new RegExp(
    `^${API}(?:${path.replaceAll("*", SEGMENT).replace(/\/<(\d)/, (_, most) => `(?:/${SEGMENT}){0,${most}}`)})$`,
  ),
  body,
  ...(headers && { headers }),
});

const RULES = [
  rule("GET", "auth/me|auth/profile", "none"),
  rule("PATCH", "auth/profile", "json?"),
  rule("POST", "auth/password/change", "json"),
  rule("POST", "sessions/upload-audio|sessions/import-transcript", "form"),
  rule("all", "sessions/<4", "json?"),
  rule("all", "minutes/<6", "json?"),
  rule("all", "items/<3", "json?"),
  rule("all", "projects/<4", "json?"),
  rule("all", "glossary/<3", "json?"),
  rule("POST", "templates/minutes/*/*/draft-from-notes", "form"),
  rule("all", "templates/minutes/<4", "json?"),
  rule("POST", "transcript/segments", "json?"),
  rule("GET", "transcript/sessions/*/search", "none"),
  rule("GET POST", "transcript/sessions/*/marks", "json?"),
  rule("DELETE", "transcript/sessions/*/marks/*", "none"),
  rule("POST", "stt/temp-key", "json?"),
  rule("PUT", "audio-recordings/*/parts/[0-9]{1,9}", "binary", {
    "x-audio-sha256": /^[0-9a-f]{64}$/,
    "x-audio-start-ms": /^[0-9]{1,12}$/,
    "x-audio-epoch": /^[0-9]{1,12}$/,
  }),
  rule("POST", "audio-recordings/*/(?:abort|finalize|heartbeat|playback-grant)", "json?"),
  rule("POST", "audio-recordings/*/download-grant", "none"),
  rule("GET", "search", "none"),
  rule("GET", "org/recording-policy", "none"),
  rule("GET PATCH", "me/recording-preference", "json?"),
  rule("all", "orgs/connectors/<3", "json?"),
  rule("GET", "orgs/current/sharing-policy", "none"),
  rule("GET", "orgs/feedback/availability", "none"),
  rule("POST", "orgs/feedback", "form"),
  rule("GET", "members/me/quota", "none"),
  rule("GET", "members/me/assistant-suggestions", "none"),
  rule("POST", "members/me/assistant-suggestions", "json"),
  rule("PATCH", "members/me/assistant-suggestions/*", "json"),
  rule("DELETE", "members/me/assistant-suggestions/*", "none"),
  rule("PUT", "members/me/assistant-suggestions/layout/(?:live|review)", "json"),
];

/** The only rows for the assistant of a meeting, although its paths would also match the meetings' row. */
const ASSISTANT_RULES = [
  rule("GET", "sessions/*/assistant", "none"),
  rule("POST", "sessions/*/assistant/questions", "json"),
  rule("PATCH", "sessions/*/assistant/conversations/*", "json"),
  rule("DELETE", "sessions/*/assistant/conversations/*", "none"),
];
const ASSISTANT = /^\/api\/v1\/sessions\/[^/]+\/assistant(?:\/|$)/;

/** The live stream of a meeting's bot never ends by itself; it has channels of its own. */
const LIVE_STREAM = /^\/api\/v1\/sessions\/bots\/[^/]+\/live$/i;

/** Whatever changes the session is the shell's own to call; the rest has no screen in this application. */
const DENIED = [
  /^\/api\/v1\/auth\/(?!(?:me|profile|password\/change)$)/,
  /^\/api\/v1\/(?:redado-admin|invitations|shared-meetings)(?:\/|$)/,
];

const decoded = (pathname: string): string | null => {
  try {
    return decodeURIComponent(pathname);
  } catch {
    return null;
  }
};

export const ruleFor = (method: string, pathname: string): AllowlistRule | null => {
  if (DENIED.some((denied) => denied.test(pathname))) return null;
  const plain = decoded(pathname);
  if (plain === null || LIVE_STREAM.test(plain)) return null;
  // Decoded for the choice of the table and raw for the rows, so that an escaped "assistant" matches nothing.
  const rules = ASSISTANT.test(plain) ? ASSISTANT_RULES : RULES;
  return (
    rules.find(({ methods, path }) => methods.some((each) => each === method) && path.test(pathname)) ?? null
  );
};

/** What a form-encoded query holds; plain component encoding leaves characters that are not in it. */
const QUERY = /^(?:[A-Za-z0-9_~.,:+*!=&-]|%[0-9A-Fa-f]{2})*$/;

/** Path and query, if they are written in the one way that cannot be read as another address. */
export const canonicalPath = (raw: string): { pathname: string; search: string } | null => {
  if (raw.length > MAX_API_PATH_LENGTH) return null;
  const mark = raw.indexOf("?");
  const pathname = mark < 0 ? raw : raw.slice(0, mark);
  const search = mark < 0 ? "" : raw.slice(mark);
  if (!pathname.startsWith(API)) return null;
  if (pathname.split("/").some((part, index) => index > 0 && ["", ".", ".."].includes(part))) return null;
  return QUERY.test(search.slice(1)) ? { pathname, search } : null;
};
