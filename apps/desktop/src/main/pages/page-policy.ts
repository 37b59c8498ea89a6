import { SPEECH_SOCKET_ORIGIN } from "@rurove/desktop-contract/settings";
import type { DesktopConfig } from "../startup/desktop-config";

/** In development the local service also speaks for the speech service. */
export const speechSocketOrigin = (config: DesktopConfig): string =>
  config.releaseChannel === "development" ? config.appOrigin.replace(/^http/, "ws") : SPEECH_SOCKET_ORIGIN;

/** A page runs its own scripts and reaches one socket; everything else goes through the shell. */
export const pagePolicy = (socketOrigin: string): string =>
  [
    "default-src 'none'",
    "script-src 'self'",
    "style-src 'self' 'unsafe-inline'",
    "img-src 'self' blob:",
    "font-src 'self'",
    `connect-src ${socketOrigin}`,
    "media-src blob: rurove-media:",
    "frame-src blob:",
    "object-src 'none'",
    "base-uri 'none'",
    "form-action 'none'",
    "frame-ancestors 'none'",
  ].join("; ");
