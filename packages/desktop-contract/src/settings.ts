import type { ConnectorProvider } from "./connectors";

/**
 * What a build of the application is made for. Change a value here and shell, pages and local service follow.
 */

/** The build puts the values of these variables in their place, so an installed application reads none. */
type Global = { readonly process?: { readonly env: Readonly<Record<string, string | undefined>> } };

/** Origin of the service's web application; the packaged configuration is written from it. */
export const SERVICE_ORIGIN =
  (globalThis as Global).process?.env.RUROVE_SERVICE || "https://app.rurove.example";

/** Terms, privacy and download pages; never the service's own origin. */
export const PRODUCT_SITE_ORIGIN =
  (globalThis as Global).process?.env.RUROVE_PRODUCT_SITE || "https://www.rurove.example";

export const SUPPORT_ADDRESS = (globalThis as Global).process?.env.RUROVE_SUPPORT || "support@rurove.example";

/** The one network address that a page may reach by itself. */
export const SPEECH_SOCKET_ORIGIN =
  (globalThis as Global).process?.env.RUROVE_SPEECH || "wss://speech.rurove.example";

/** Recorded audio lies at `<bucket>.s3[.<region>].<this domain>`. */
export const STORAGE_DOMAIN = (globalThis as Global).process?.env.RUROVE_STORAGE || "amazonaws.com";

/** The line under the version in the about box. */
export const LEGAL_NOTICE = "© RUROVE. All rights reserved.";

/** Where each outside service lives. The first is the address of an account that names no space or site of its own. */
export const CONNECTOR_HOSTS: Readonly<Record<ConnectorProvider, readonly [string, ...string[]]>> = {
  /** Spaces are subdomains. */
  backlog: ["backlog.com", "backlog.jp"],
  /** Sites are subdomains. */
  jira: ["atlassian.net"],
  /** Workspaces are subdomains. */
  slack: ["slack.com"],
  google_drive: ["drive.google.com", "docs.google.com"],
  notion: ["www.notion.so"],
  zoho_crm: ["crm.zoho.com", "crm.zoho.jp"],
  dropbox: ["www.dropbox.com"],
};

/** Chromium's built-in PDF viewer. */
export const PDF_VIEWER_ORIGIN = "chrome-extension://mhjfbmdgcfjbbpaeojofohoefgiehjai";
export const PDF_VIEWER_DOCUMENT = `${PDF_VIEWER_ORIGIN}/index.html`;
