import { findBrowser } from "../../packages/desktop-runtime/src/launch/find-browser";
import { installSystemPackages } from "./system-packages";

/** The application runs on the machine's own browser; a machine without one gets it here. */
export const ensureBrowser = (): string => {
  if (!findBrowser()) installSystemPackages("browser", "Chromium, Chrome or Edge");
  const browser = findBrowser();
  if (!browser) throw new Error("The browser was installed but cannot be found. Name it in RUROVE_BROWSER.");
  return browser;
};
