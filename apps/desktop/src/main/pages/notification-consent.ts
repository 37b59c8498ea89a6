import { readState, type StateFile, writeState } from "../windows/state-file";

export interface NotificationConsent {
  granted(): boolean;
  grant(): void;
}

export const consentFile: StateFile<{ granted: boolean }, "notifications.json"> = {
  name: "notifications.json",
  read: ({ granted }) => ({ granted: granted === true }),
};

/** The first notification that the application's page asks for counts as the user's consent, for good. */
export const createNotificationConsent = (folder: string): NotificationConsent => {
  let { granted } = readState(folder, consentFile);
  return {
    granted: () => granted,
    grant() {
      if (granted) return;
      granted = true;
      writeState(folder, consentFile, { granted });
    },
  };
};
