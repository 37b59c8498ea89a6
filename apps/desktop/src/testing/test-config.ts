import { loadDesktopConfig } from "../main/startup/desktop-config";

export const testEnvironment = {
  DESKTOP_RELEASE_CHANNEL: "stable",
  DESKTOP_LOCALE: "ja",
  DESKTOP_APP_URL: "https://app.test.example",
  DESKTOP_API_URL: "https://app.test.example/api",
  DESKTOP_APPROVED_APP_ORIGINS: "https://app.test.example",
  DESKTOP_APPROVED_API_ORIGINS: "https://app.test.example",
};

export const testConfig = loadDesktopConfig(testEnvironment);
