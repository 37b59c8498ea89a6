import { readStateFile, writeStateFile } from "../windows/state-file";

export const NOTIFICATION_CONSENT_FILE = "notifications.json";

export interface NotificationConsent {
  granted(): boolean;
  grant(): void;
}

/** The first notification that the application's page asks for counts as the user's consent, for good. */
export const createNotificationConsent = (path: string): NotificationConsent => {
  const saved = readStateFile(path) as { granted?: unknown } | null | undefined;
  let granted = saved?.granted === true;
  return {
    granted: () => granted,
    grant() {
      if (granted) return;
      granted = true;
      writeStateFile(path, { granted });
    },
  };
};
