import { expect, test } from "vitest";
import { desktopEnvironment, loadDesktopConfig } from "../src/main/startup/desktop-config";
import { EMBEDDED_CONFIG } from "./embedded-config";

test("a release starts with the configuration that it carries", () => {
  const config = loadDesktopConfig(desktopEnvironment(JSON.stringify(EMBEDDED_CONFIG), {}));
  expect(config).toMatchObject({ releaseChannel: "stable", appOrigin: EMBEDDED_CONFIG.DESKTOP_APP_URL });
});
