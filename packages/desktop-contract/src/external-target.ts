import { isSafeAdminPath, LOCALES } from "./paths";
import { among, anyOf, boundedText, controlFree, type Guarded, isUuid, recordOf } from "./record";

export const MAX_URL_LENGTH = 4096;

/** An http(s) address that may be shown to the system: no credentials, no hidden line breaks. */
export const externalUrl = (value: unknown): value is string => {
  if (!boundedText(value, MAX_URL_LENGTH)) return false;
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

/** What a page may open outside the window. */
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
