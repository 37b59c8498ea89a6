import type { Session, WebContents } from "electron";
import type { NotificationConsent } from "./notification-consent";

export const CLIPBOARD_WRITE = "clipboard-sanitized-write";
export const NOTIFICATIONS = "notifications";
export const MEDIA = "media";
export const DISPLAY_CAPTURE = "display-capture";

/** Whether the page in a main frame, at this address, may ask for anything at all. */
export type Admission = (contents: WebContents | null, requestingUrl: string) => boolean;

export interface PermissionPolicy {
  readonly admits: Admission;
  readonly notifications: NotificationConsent;
  /** The system's own switch for the microphone, which is the user's word on it. */
  readonly microphoneAllowed: () => boolean;
}

/**
 * Answers every permission question of a partition without ever asking the user. What is not named here is
 * refused. Installing again replaces the earlier policy.
 */
export const installPermissionPolicy = (partition: Session, policy: PermissionPolicy): void => {
  const admits = (
    contents: WebContents | null,
    { requestingUrl, isMainFrame }: { requestingUrl?: string; isMainFrame: boolean },
  ): boolean => {
    if (requestingUrl === undefined || !isMainFrame) return false;
    try {
      return policy.admits(contents, requestingUrl);
    } catch {
      return false;
    }
  };

  // Without a "yes" for the microphone a page could not read the names of the devices to choose from.
  partition.setPermissionCheckHandler((contents, permission, _origin, details) => {
    const held =
      permission === CLIPBOARD_WRITE ||
      (permission === NOTIFICATIONS && policy.notifications.granted()) ||
      (permission === MEDIA && details.mediaType === "audio" && policy.microphoneAllowed());
    return held && admits(contents, details);
  });

  partition.setPermissionRequestHandler((contents, permission, callback, details) => {
    const { mediaTypes = [] } = details as { mediaTypes?: readonly string[] };
    // A display capture is announced without media types; which source it gets is decided elsewhere.
    const wantsDisplay = permission === DISPLAY_CAPTURE || (permission === MEDIA && mediaTypes.length === 0);
    const wantsMicrophone = permission === MEDIA && mediaTypes.join() === "audio";
    const granted =
      (permission === CLIPBOARD_WRITE ||
        permission === NOTIFICATIONS ||
        wantsDisplay ||
        (wantsMicrophone && policy.microphoneAllowed())) &&
      admits(contents, details);
    if (granted && permission === NOTIFICATIONS) policy.notifications.grant();
    callback(granted);
  });
};
