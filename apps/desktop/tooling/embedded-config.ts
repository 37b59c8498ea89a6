import { SERVICE_ORIGIN } from "@rurove/desktop-contract/settings";

/** What a release carries beside its main script: from then on no environment variable can turn it elsewhere. */
export const EMBEDDED_CONFIG = {
  DESKTOP_APP_URL: SERVICE_ORIGIN,
  DESKTOP_API_URL: `${SERVICE_ORIGIN}/api`,
  DESKTOP_LOCALE: "ja",
  DESKTOP_RELEASE_CHANNEL: process.env.RUROVE_CHANNEL || "stable",
  DESKTOP_APPROVED_APP_ORIGINS: SERVICE_ORIGIN,
  DESKTOP_APPROVED_API_ORIGINS: SERVICE_ORIGIN,
  DESKTOP_UPDATE_URL: `${SERVICE_ORIGIN}/api/v1/desktop-updates`,
};
