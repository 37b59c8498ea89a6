import type { Session, WebContents } from "electron";
import type { NotificationConsent } from "./notification-consent";

export const CLIPBOARD_WRITE = "clipboard-sanitized-write";
export const NOTIFICATIONS = "notifications";

/** Whether a page's main frame, at this address, may have what it asks for. */
export type Admission = (
  contents: WebContents | null,
  requestingUrl: string,
  isMainFrame: boolean,
) => boolean;

export interface NotificationProvider {
  readonly admits: Admission;
  readonly consent: NotificationConsent;
}

type RequestHandler = NonNullable<Parameters<Session["setPermissionRequestHandler"]>[0]>;

/** Decides about microphone and screen, and answers by the callback. */
export type CapturePermissions = (
  contents: WebContents,
  permission: "media" | "display-capture",
  callback: (granted: boolean) => void,
  details: Parameters<RequestHandler>[3],
) => void;

const nobody: Admission = () => false;

/**
 * Answers every permission question of a session without ever asking the user. What is not named here is
 * refused. Installing again replaces the earlier policy.
 */
export const installPermissionPolicy = (
  session: Session,
  capturePermissions?: CapturePermissions,
  clipboardWrite: Admission = nobody,
  notifications?: NotificationProvider,
): void => {
  const admits = (
    admission: Admission,
    contents: WebContents | null,
    details: { requestingUrl?: string; isMainFrame: boolean },
  ): boolean => {
    if (details.requestingUrl === undefined || !details.isMainFrame) return false;
    try {
      return admission(contents, details.requestingUrl, true);
    } catch {
      return false;
    }
  };

  session.setPermissionCheckHandler((contents, permission, _origin, details) => {
    if (permission === CLIPBOARD_WRITE) return admits(clipboardWrite, contents, details);
    if (permission !== NOTIFICATIONS || !notifications?.consent.granted()) return false;
    return admits(notifications.admits, contents, details);
  });

  session.setPermissionRequestHandler((contents, permission, callback, details) => {
    if (permission === CLIPBOARD_WRITE) {
      callback(admits(clipboardWrite, contents, details));
    } else if (permission === NOTIFICATIONS && notifications) {
      const admitted = admits(notifications.admits, contents, details);
      if (admitted) notifications.consent.grant();
      callback(admitted);
    } else if ((permission === "media" || permission === "display-capture") && capturePermissions) {
      capturePermissions(contents, permission, callback, details);
    } else {
      callback(false);
    }
  });

  // Capture replaces this one when it is ready to choose a source.
  session.setDisplayMediaRequestHandler((_request, callback) => callback({}));
};
