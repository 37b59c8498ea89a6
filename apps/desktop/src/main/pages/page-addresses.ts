import { isHelpArticle, isSharePath } from "@rurove/desktop-contract/browser-pages";
import type { ConnectorProvider } from "@rurove/desktop-contract/connectors";
import {
  type DesktopExternalTarget,
  isDesktopExternalTarget,
  MAX_URL_LENGTH,
} from "@rurove/desktop-contract/external-target";
import { isSafeAdminPath, isSafeAppPath, LOCALE_FORM } from "@rurove/desktop-contract/paths";
import { UUID_FORM } from "@rurove/desktop-contract/record";
import { CONNECTOR_HOSTS } from "@rurove/desktop-contract/settings";
import { SUPPORT_MAILTO } from "@rurove/desktop-contract/support";
import type { DesktopConfig } from "../startup/desktop-config";

/**
 * The window shows the packaged pages and nothing else; every other address is judged here. Pure rules: who asks
 * decides what to do with the answer.
 */

/** "external", "admin" and "invitation" belong in the browser, "member" is a page of the service itself. */
export type NavigationClass = "external" | "admin" | "member" | "invitation" | "deny";

export const WINDOWS_MICROPHONE_SETTINGS = "ms-settings:privacy-microphone";

const SIGN_IN_ERRORS = [
  "oauth_access_denied",
  "oauth_account_not_linked",
  "oauth_cancelled",
  "oauth_handshake_missing",
  "oauth_handshake_invalid",
  "oauth_state_mismatch",
  "oauth_provider_mismatch",
  "oauth_exchange_failed",
];
const INVITE_ERRORS = ["invite_sso_email_mismatch", "invite_sso_unavailable"];

const whole = (...parts: string[]): RegExp => new RegExp(`^${parts.join("")}$`);

const SHARE_TOKEN = /^#(?:token=)?[A-Za-z0-9_-]+$/;
const FOLDER_MEETINGS = whole(`/${LOCALE_FORM}/(?:sessions|meetings)\\?project=${UUID_FORM}`);
const SIGN_IN_PATH = whole(`/${LOCALE_FORM}/login`);
const CHOICE_PATH = whole(`/${LOCALE_FORM}/select-organization`);
const INVITE_SSO_PATH = whole(`/${LOCALE_FORM}/invite/sso`);
const INVITE_PATH = whole(`/${LOCALE_FORM}/invite/[A-Za-z0-9_-]+`);

const hostsOf = (provider: ConnectorProvider): string =>
  `(?:${CONNECTOR_HOSTS[provider].map((name) => name.replaceAll(".", "\\.")).join("|")})`;
const ISSUE_KEY = "[A-Z][A-Z0-9_]*-[1-9][0-9]*";
const QUOTED = "(?:[A-Za-z0-9_.~-]|%[0-9A-F]{2})+";

/** Records in outside services, each in the one form in which the service itself links to it. */
const CONNECTOR_RECORDS: Readonly<Record<ConnectorProvider, RegExp>> = {
  backlog: whole(
    `https://[a-z0-9](?:[a-z0-9-]{0,61}[a-z0-9])?\\.${hostsOf("backlog")}`,
    `/view/${ISSUE_KEY}`,
  ),
  jira: whole(`https://[a-z0-9-]+\\.${hostsOf("jira")}/browse/${ISSUE_KEY}`),
  slack: whole(`https://[a-z0-9-]+\\.${hostsOf("slack")}/archives/[A-Z0-9]+/p[0-9]{16}`),
  google_drive: whole(
    `https://${hostsOf("google_drive")}/(?:file|document)/d/[A-Za-z0-9_-]+/(?:view|edit)`,
    "\\?usp=drivesdk(?:&ouid=[0-9]+)?(?:&rtpof=true)?(?:&sd=true)?",
  ),
  notion: whole(`https://${hostsOf("notion")}/[0-9a-f]{32}`),
  zoho_crm: whole(`https://${hostsOf("zoho_crm")}/crm/org[0-9]+/tab/(?:Contacts|Leads|Potentials)/[0-9]+`),
  dropbox: whole(`https://${hostsOf("dropbox")}/home(?:/${QUOTED})*\\?preview=${QUOTED}`),
};

/** An http(s) address without anything that another reader might understand differently. */
export const parseNavigation = (raw: string): URL | null => {
  if (raw.length > MAX_URL_LENGTH || /[\s\\]/.test(raw)) return null;
  if (/(?:^|\/)\.{1,2}(?:\/|$)/.test(raw)) return null;
  if (/%(?:2e|2f|5c|25)/i.test(raw.split("?", 1)[0] ?? "")) return null;
  if (!URL.canParse(raw)) return null;
  const url = new URL(raw);
  return /^https?:$/.test(url.protocol) && !url.username && !url.password ? url : null;
};

const pathOf = (url: URL): string => url.pathname + url.search + url.hash;

export const isMemberRenderPath = (path: string): boolean =>
  isSafeAppPath(path) || FOLDER_MEETINGS.test(path);

/** Sign-in, organisation choice and invitations, with nothing in their queries that they do not know. */
export const isAuthNavigation = (url: URL): boolean => {
  const { pathname, searchParams } = url;
  const signIn = SIGN_IN_PATH.test(pathname);
  const choice = CHOICE_PATH.test(pathname);
  const inviteSso = INVITE_SSO_PATH.test(pathname);
  if (url.hash || !(signIn || choice || inviteSso || INVITE_PATH.test(pathname))) return false;
  const pairs = [...searchParams];
  return (
    new Set(searchParams.keys()).size === pairs.length &&
    pairs.every(([key, value]) => {
      if (key === "next") return (signIn || choice) && (isMemberRenderPath(value) || isSafeAdminPath(value));
      if (key !== "error") return false;
      return (signIn && SIGN_IN_ERRORS.includes(value)) || (inviteSso && INVITE_ERRORS.includes(value));
    })
  );
};

export const isPublicShareNavigation = (url: URL): boolean =>
  !url.search && isSharePath(url.pathname) && (!url.hash || SHARE_TOKEN.test(url.hash));

export const classifyNavigation = (
  raw: string,
  config: Pick<DesktopConfig, "appOrigin">,
): NavigationClass => {
  if (raw === SUPPORT_MAILTO) return "external";
  const url = parseNavigation(raw);
  if (url?.origin !== config.appOrigin) return "deny";
  const path = pathOf(url);
  if (isSafeAdminPath(path)) return "admin";
  if (isMemberRenderPath(path)) return "member";
  if (isAuthNavigation(url)) return url.pathname.includes("/invite/") ? "invitation" : "member";
  if (isPublicShareNavigation(url)) return "member";
  return isHelpArticle(url) ? "external" : "deny";
};

/** The one address to open for what the page asks, or null. */
export const externalTargetUrl = (
  target: DesktopExternalTarget,
  config: Pick<DesktopConfig, "appOrigin" | "externalTargets">,
): string | null => {
  if (!isDesktopExternalTarget(target)) return null;
  switch (target.purpose) {
    case "microphone-settings":
      return WINDOWS_MICROPHONE_SETTINGS;
    case "admin":
      return config.appOrigin + target.path;
    case "drive-folder": {
      const ids = new URLSearchParams({
        session: target.sessionId,
        binding: target.bindingId,
        pick: target.pickId,
      });
      return `${config.appOrigin}/${target.locale}/desktop/drive-folder?${ids}`;
    }
  }
  const url = parseNavigation(target.url)?.href;
  if (url === undefined) return null;
  if (target.purpose === "help") return classifyNavigation(target.url, config) === "external" ? url : null;
  if (config.externalTargets[target.purpose].includes(url)) return url;
  const record = target.purpose === "external-link" && url === target.url;
  return record && Object.values(CONNECTOR_RECORDS).some((form) => form.test(url)) ? url : null;
};
