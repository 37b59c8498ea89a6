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

/** Public hosts of the outside services whose records the application links to. */
export const CONNECTOR_HOSTS = {
  /** Spaces are subdomains. */
  backlog: ["backlog.com", "backlog.jp"],
  /** Sites are subdomains. */
  jira: ["atlassian.net"],
  /** Workspaces are subdomains. */
  slack: ["slack.com"],
  notion: ["www.notion.so"],
  dropbox: ["www.dropbox.com"],
  googleDrive: ["drive.google.com", "docs.google.com"],
  zohoCrm: ["crm.zoho.com", "crm.zoho.jp"],
} as const;

/** Chromium's built-in PDF viewer. */
export const PDF_VIEWER_ORIGIN = "chrome-extension://mhjfbmdgcfjbbpaeojofohoefgiehjai";
export const PDF_VIEWER_DOCUMENT = `${PDF_VIEWER_ORIGIN}/index.html`;
