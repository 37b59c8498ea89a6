import { controlFree, isUuid } from "./record";

/** Origin of every address inside the application. */
export const LOCAL_APP_ORIGIN = "rurove://app";

export const LOCALES = ["ja", "en", "vi"] as const;
export type Locale = (typeof LOCALES)[number];
/** For patterns of paths, which all begin with one. */
export const LOCALE_FORM = `(?:${LOCALES.join("|")})`;

/** The language that was last chosen, on the origin of the service's web application. */
export const LOCALE_COOKIE = { name: "meeting_locale", lifetimeSeconds: 365 * 24 * 60 * 60 } as const;

export const ITEM_TYPES = [
  "decision",
  "requirement",
  "change_request",
  "task",
  "open_question",
  "risk",
  "other",
] as const;
export type ItemType = (typeof ITEM_TYPES)[number];

export const ORG_SECTIONS = [
  "members",
  "glossary",
  "templates",
  "addons",
  "usage",
  "audit",
  "data",
  "organization",
] as const;

export const CONSOLE_VIEWS = [
  "organizations",
  "seat-plans",
  "models",
  "templates",
  "operations",
  "feedback",
  "operators",
  "logs",
] as const;

export const CONSOLE_ORG_TABS = [
  "overview",
  "features",
  "seats",
  "access",
  "data",
  "audit",
  "system",
] as const;

/** What the pages call meetings and folders, the service's paths call sessions and projects. */
export const RENAMED: Readonly<Record<string, string>> = { meetings: "sessions", folders: "projects" };

/** Judges one decoded query value. */
export type TextRule = (text: string) => boolean;
export type QueryRules = Readonly<Record<string, TextRule>>;

export const integer = (text: string, minimum: number): boolean =>
  /^[0-9]+$/.test(text) && Number.isSafeInteger(Number(text)) && Number(text) >= minimum;

/** A real day of the calendar, as YYYY-MM-DD. */
export const date = (text: string): boolean => {
  if (!/^\d{4}-\d{2}-\d{2}$/.test(text) || text.startsWith("0000")) return false;
  const day = new Date(`${text}T00:00:00Z`);
  return !Number.isNaN(day.getTime()) && day.toISOString().startsWith(text);
};

export const optional =
  (rule: TextRule): TextRule =>
  (text) =>
    text === "" || rule(text);

export const choice =
  (choices: readonly string[]): TextRule =>
  (text) =>
    choices.includes(text);

const anyText: TextRule = () => true;
const from =
  (minimum: number): TextRule =>
  (text) =>
    integer(text, minimum);

export const SEARCH: QueryRules = {
  tab: choice(["all", ...ITEM_TYPES]),
  q: anyText,
  folder: optional(isUuid),
  from: optional(date),
  to: optional(date),
  offset: from(0),
};

export const SAVED: QueryRules = {
  tab: choice(["open", "done"]),
  type: optional(choice(ITEM_TYPES)),
  due: optional(choice(["overdue", "today", "week", "none"])),
  sort: choice(["due", "saved", "meeting", "done"]),
  q: anyText,
  folder: optional(isUuid),
  offset: from(0),
};

export const NEW: QueryRules = {
  source: choice(["meeting-bot", "upload-audio", "import-transcript"]),
  project: isUuid,
  resume: isUuid,
};

export const REVIEW: QueryRules = {
  version: from(1),
  item: isUuid,
  segment: isUuid,
  external_tools: choice(["1"]),
};

const FOLDER: QueryRules = { tab: choice(["members", "glossary", "history"]) };

const MAX_PATH_LENGTH = 2048;
const PATHNAME = /^(\/[a-z0-9-]+)+$/;
const QUERY_FIELD = /^[A-Za-z0-9_.!~*'()+%-]*$/;

export interface SplitPath {
  /** What follows the locale. */
  readonly segments: readonly string[];
  /** The text after "?", null without one. */
  readonly query: string | null;
}

export const splitPath = (path: unknown): SplitPath | null => {
  if (typeof path !== "string" || path.length > MAX_PATH_LENGTH) return null;
  if (!controlFree(path) || /[#\\]/.test(path)) return null;
  const mark = path.indexOf("?");
  const pathname = mark < 0 ? path : path.slice(0, mark);
  if (!PATHNAME.test(pathname)) return null;
  const [locale = "", ...segments] = pathname.slice(1).split("/");
  return choice(LOCALES)(locale) ? { segments, query: mark < 0 ? null : path.slice(mark + 1) } : null;
};

const decodeField = (field: string): string | null => {
  if (!QUERY_FIELD.test(field)) return null;
  try {
    const text = decodeURIComponent(field.replaceAll("+", " "));
    return controlFree(text) ? text : null;
  } catch {
    return null;
  }
};

export const queryMatches = (query: string | null, rules: QueryRules): boolean => {
  if (query === null) return true;
  const seen = new Set<string>();
  return query.split("&").every((pair) => {
    const [key, value, ...rest] = pair.split("=").map(decodeField);
    if (typeof key !== "string" || typeof value !== "string" || rest.length > 0) return false;
    if (seen.has(key) || !Object.hasOwn(rules, key)) return false;
    seen.add(key);
    return rules[key]?.(value) ?? false;
  });
};

/** A page of the application that may be opened, or returned to after a sign-in. */
export const isSafeAppPath = (path: unknown): path is string => {
  const split = splitPath(path);
  if (!split) return false;
  const { segments, query } = split;
  const [first = "", second, third] = segments;
  const area = Object.hasOwn(RENAMED, first) ? RENAMED[first] : first;
  switch (segments.length) {
    case 1:
      return area === "items"
        ? queryMatches(query, SEARCH)
        : query === null && (area === "sessions" || area === "projects");
    case 2:
      if (area === "sessions") return second === "new" && queryMatches(query, NEW);
      if (area === "projects") return isUuid(second) && queryMatches(query, FOLDER);
      return area === "items" && second === "saved" && queryMatches(query, SAVED);
    case 3:
      if (area !== "sessions" || !isUuid(second)) return false;
      return third === "review" ? queryMatches(query, REVIEW) : third === "bot" && query === null;
    default:
      return false;
  }
};

/** A page of the organisation's administration or of the operators' console; both open in the browser. */
export const isSafeAdminPath = (path: unknown): path is string => {
  const split = splitPath(path);
  if (split?.query !== null) return false;
  const [area, view = "", organization, tab = ""] = split.segments;
  const { length } = split.segments;
  if (area === "org-admin") return length === 1 || (length === 2 && choice(ORG_SECTIONS)(view));
  if (area !== "redado-admin") return false;
  if (length <= 2) return length === 1 || choice(CONSOLE_VIEWS)(view);
  return (
    view === "organizations" &&
    isUuid(organization) &&
    (length === 3 || (length === 4 && choice(CONSOLE_ORG_TABS)(tab)))
  );
};
